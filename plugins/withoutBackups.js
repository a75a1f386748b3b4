const { mkdirSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const domains = ['root', 'file', 'database', 'sharedpref', 'external'];
const excludeAll = domains.map((domain) => `<exclude domain="${domain}" path="." />`).join('');
const rules = {
  // Up to Android 11
  backup_rules: `<full-backup-content>${excludeAll}</full-backup-content>`,
  // Since Android 12. Without these rules, it would copy the data to a new phone in spite of `allowBackup`.
  data_extraction_rules: `<data-extraction-rules><cloud-backup>${excludeAll}</cloud-backup><device-transfer>${excludeAll}</device-transfer></data-extraction-rules>`,
};

/** Excludes the app's data from backups, because it isn't encrypted and may concern the member's health. */
module.exports = (config) => {
  const withRules = withDangerousMod(config, [
    'android',
    (project) => {
      const folder = path.join(project.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      mkdirSync(folder, { recursive: true });
      for (const [name, text] of Object.entries(rules)) {
        writeFileSync(
          path.join(folder, `${name}.xml`),
          `<?xml version="1.0" encoding="utf-8"?>\n${text}\n`,
        );
      }
      return project;
    },
  ]);
  return withAndroidManifest(withRules, (project) => {
    Object.assign(AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults).$, {
      'android:allowBackup': 'false',
      'android:fullBackupContent': '@xml/backup_rules',
      'android:dataExtractionRules': '@xml/data_extraction_rules',
    });
    return project;
  });
};
