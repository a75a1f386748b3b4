const { DefaultReporter, VerboseReporter } = require('@jest/reporters');

/** Of a file that passes it says nothing, of one that fails all that was printed there. */
class QuietReporter extends DefaultReporter {
  printTestFileHeader(path, config, result) {
    if (result.failureMessage) super.printTestFileHeader(path, config, result);
  }
}

/** A file that runs alone is verbose: it names each test, and shows what it prints. */
module.exports = function reporter(config) {
  return new (config.verbose ? VerboseReporter : QuietReporter)(config);
};
