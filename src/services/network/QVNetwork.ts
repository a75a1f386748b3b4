export const QVNetwork = {
  /**
   * Asked before a step that needs the network. It holds nobody back: a request that fails says more than the system
   * knows of the connection.
   */
  checkNetworkConnection: async (): Promise<boolean> => true,
};
