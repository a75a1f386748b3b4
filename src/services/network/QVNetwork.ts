export const QVNetwork = {
  /**
   * Always true. The request that follows detects a lost connection more reliably than the operating system does.
   */
  checkNetworkConnection: async (): Promise<boolean> => true,
};
