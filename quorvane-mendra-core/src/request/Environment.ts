export const Environment = {
  LOCAL: 'local',
  STAGE: 'stage',
  PROD: 'prod',
} as const;
export type Environment = (typeof Environment)[keyof typeof Environment];

/** Core service URLs for the functions that end in `FromTest`. End-to-end tests call them without a `Platform`. */
export const coreUrlMap: Record<Environment, string> = {
  local: 'http://localhost:3001',
  stage: 'https://core.stage.quorvane.example',
  prod: 'https://core.quorvane.example',
};
