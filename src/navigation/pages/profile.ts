export { ToComePage as EditProfileContainer } from '../ToComePage';
export { ToComePage as MemberPostsList } from '../ToComePage';
export { WhatToAddInterstitialContainer } from '@/screens/whatToAdd/WhatToAddInterstitialContainer';
export { ToComePage as YourProfileContainerWrapper } from '../ToComePage';
