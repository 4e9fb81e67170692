/** Where players on consoles buy points in the console's store, and where on the web. */
const nativeCountries = ['GB', 'DE', 'FR', 'ES'];
const webCountries = ['US'];

/** The configuration that the app fetches at every start and merges over its own. */
export const remoteConfig = {
  assetsVersion: 1,
  qor: { e: true, b: true, bf: 500, bs: 10, r: 1, rf: 300 },
  errorReportingEnabled: false,
  revenueSdkEnabled: true,
  messageQueueInterval: 1,
  stadiumSaveInterval: 15,
  playTimeUpdateInterval: 60,
  playTimeStatsSarvelUpdateTimeSpentInterval: 600,
  itemsPerPage: { club: 20, transferMarket: 20 },
  hideTransferMarket: false,
  evoEligibilityEnabled: true,
  animatedItemSpritesEnabled: true,
  animatedItemLoopingEnabled: true,
  winterTheme: false,
  mtxSettings: { bestValue: 12000, mostPopular: 2800, hideLabels: false },
  mtxWebstoreRedirectTileEnabled: true,
  bc: ['BE'],
  scIp: false,
  externalPurchasing: {
    native1p: { AND: nativeCountries, IOS: nativeCountries },
    web1p: { AND: webCountries, IOS: webCountries },
  },
  msStoreEndpoints: { QLM27XSX: '/kvaro-points', QLM27XBO: '/kvaro-points' },
};
