export { EditProfileContainer } from '@/screens/editProfile/EditProfileContainer';
export { MemberPostsList } from '@/screens/memberPosts/MemberPostsList';
export { WhatToAddInterstitialContainer } from '@/screens/whatToAdd/WhatToAddInterstitialContainer';
export { YourProfileContainerWrapper } from '@/screens/yourProfile/YourProfileContainerWrapper';
