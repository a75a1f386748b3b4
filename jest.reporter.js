const { DefaultReporter, VerboseReporter } = require('@jest/reporters');

/** Prints the results and the console output of failed test files only. */
class QuietReporter extends DefaultReporter {
  printTestFileHeader(path, config, result) {
    if (result.failureMessage) super.printTestFileHeader(path, config, result);
  }
}

/** For a single test file, Jest sets `verbose`: then every test is listed and all console output is shown. */
module.exports = function reporter(config) {
  return new (config.verbose ? VerboseReporter : QuietReporter)(config);
};
