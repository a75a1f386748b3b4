export * from './convertPodcastToStreamFormat';
export * from './vocabulary';
