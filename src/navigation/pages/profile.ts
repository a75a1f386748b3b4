export { ToComePage as EditProfileContainer } from '../ToComePage';
export { ToComePage as MemberPostsList } from '../ToComePage';
export { ToComePage as WhatToAddInterstitialContainer } from '../ToComePage';
export { ToComePage as YourProfileContainerWrapper } from '../ToComePage';
