export const Environment = {
  LOCAL: 'local',
  STAGE: 'stage',
  PROD: 'prod',
} as const;
export type Environment = (typeof Environment)[keyof typeof Environment];

/** Core services for calls that prepare a test and go past the platform. */
export const coreUrlMap: Record<Environment, string> = {
  local: 'http://localhost:3001',
  stage: 'https://core.stage.quorvane.example',
  prod: 'https://core.quorvane.example',
};
