/**
 * English texts for failures, form validation and confirmation dialogs, in the two sections
 * `errors` and `alerts`. `index.ts` spreads them shallowly, so a table spread later with a section
 * of the same name would replace the whole section, not add to it. No text here has a placeholder.
 * Some are only parts of a sentence: `accountNoLongerAvailable` starts with ’s and needs a name
 * directly before it, while `declineTitle`, `blockTitle` and `reportTitle` stop before the name
 * and the question mark. Numbered keys are alternatives, and `networkIssueTitle1` belongs with
 * `networkIssueMessage1`, as 2 does with 2.
 */
export const errorTexts = {
  errors: {
    accountDoesNotExist: 'Your account does not exist, would you like to sign up?',
    accountNoLongerAvailable: '’s account is no longer available.',
    accountNoLongerAvailableBody: 'Keep browsing Members for other great matches.',
    ageGateBirthdate: 'You must be at least 18 years old.',
    altTherapy: 'Please select an option',
    altTherapyOption: 'Please select a therapy that you are interested in',
    blockUser: 'There was a problem blocking this user.',
    bummer: 'Bummer',
    bummerPageIsntLoading: 'Bummer! This page isn’t loading.',
    canadianVerificationErrorTitle: 'Message us for verification',
    canadianVerificationErrorMessage:
      'We don’t support SMS verification for numbers outside the United States. We’ll notify you by email once you’re approved.',
    canadianVerificationErrorAccept: 'Continue',
    chatRequest: 'There was a problem connecting with this user.',
    chatRequestDecline: 'There was a problem declining this request.',
    connectionIssueMessage: 'You’re not connected to the internet. Please connect and retry.',
    connectionIssueTitle: 'No Internet!',
    createProfile: 'There was a problem creating your profile.',
    deleteAccount: 'There was a problem deleting your account.',
    deleteConversation: 'There was problem deleting this conversation.',
    deleteNotification: 'There was problem deleting this notification.',
    deletedAccount:
      'Your chat partner has deleted their account. To protect their privacy, this conversation is no longer available.',
    dontWorry: 'Don’t worry!',
    editProfile: 'There was a problem saving your profile.',
    emailSignupValidation: 'Error signing up',
    enterYourEmail: 'Please enter your email address',
    enterBirthdate: 'Please enter your birthdate',
    loadingFailureDiscoveryCategories: 'There was a problem loading your discover categories.',
    feedNotLoading1:
      'It looks like slow wifi is preventing us from organizing your Home. Bet you never thought that would happen!',
    feedNotLoading2:
      'Slow but steady wins the race! Unfortunately, not when it comes to wifi. Hang tight while we get our resident hare on the job!',
    feedNotLoading3:
      'Hm, it looks like your wifi decided to catch some zzz’s. Fortunately, we never sleep! So stick around, your friends and great content are waiting.',
    general: 'Error occurred',
    hideUser: 'There was a problem hiding this user.',
    imagePicker: 'There was a problem selecting this image.',
    imagePickerBadImageMessage: 'Please try a different image',
    invalidBirthdate: 'Enter a valid birthdate',
    invalidChat: 'There was a problem loading this chat.',
    invalidDiagnosedDate: 'Enter a valid diagnosis date',
    invalidGroups: 'There was a problem loading your forums.',
    itsBeingShyTryAgain: 'It’s being shy. Please try again.',
    locationGPS: 'There was a problem finding your location',
    login: 'There was a problem logging you in.',
    loginUserDeleted: 'This account has been deleted.',
    logout: 'There was a problem logging you out.',
    loggedOutForMaintenance:
      'We needed to log you out for some scheduled maintenance. Please go ahead and log back into your account.',
    messagesNotifications: 'There was a problem changing your message notification setting.',
    messageSend: 'Your message can’t be sent',
    networkIssueTitle1: 'E.T. Phone Home',
    networkIssueMessage1:
      'Short of putting tin foil on your head, please try to find a better internet connection so that we can connect you with the community.',
    networkIssueTitle2: 'You seem to be off the grid',
    networkIssueMessage2:
      'Took the road less travelled by? Great for peace and quiet, bad for internet. Please try to find a better connection so that we can connect you with the community.',
    notEmpty: 'Should not be empty',
    notSupportedLong: "This operation isn't supported at this time",
    passkeyRegister: 'There was a problem registering a passkey.',
    pathology2: 'Please select your pathology',
    personalityType: 'Please select at least one',
    postToFeed: 'It looks like you don’t have permission to post to this group',
    pregnantNow: 'Please select an option',
    realtimeListenerNotLoading1:
      'It takes a strong person to admit their faults. Right now, that’s us. Bear with us while we load your messages.',
    realtimeListenerNotLoading2:
      'Even Oscar winners flub a line now and then. So we guess that makes us in good company! Hang tight while we load your messages.',
    realtimeListenerNotLoading3:
      'Oh no! It looks like a wild Grizzly is in our path! Bear with us while we work to get your messages loaded.',
    report: 'Please select a reason',
    reportUser: 'There was a problem reporting this user.',
    selectDisease: 'Please select your MS Type',
    postIsGone: 'This post is no longer there.',
    serverIsDown:
      'We are currently undergoing some scheduled maintenance. Please try again in a few minutes.',
    settings: 'There was a problem updating your settings.',
    smallSnafuTryAgain: 'There is a small snafu, please try again later.',
    somethingWentWrong: 'Something went wrong',
    sorryAboutThat: 'Sorry about that',
    technicalDifficulties:
      'It looks like we’re having some technical difficulties. Please, stand by as we work to get you on your way.',
    topics: 'Please select at least one topic',
    tooManyCodeAttempts: 'The process expired. Please re-enter your phone number to continue.',
    tryAgain: 'Try Again',
    tryNotToOverReact: 'Try not to over(react)',
    treatment: 'Please select your treatment status',
    unfortunatelyCantSendReaction:
      'Unfortunately, we can’t send your love, strength, or smile reaction. But we’re passing on some good vibes your way!',
    verificationError: 'Verification Error',
    wereBummedToo: 'We’re bummed too!',
    whoKnows: 'Please select an option',
    whoYouCallingPinhead: 'Who you calling Pinhead?',
    whoYouCallingPinheadMsg:
      'Don’t worry, you’re no pinhead. Go ahead and unpin this post so that you can delete it.',
  },
  alerts: {
    declineMessage:
      'Declining them is permanent and you won’t be able to connect with them in the future.',
    declineTitle: 'Are you sure you want to decline',
    deleteAccountTitle: 'Delete Account?',
    deleteAccountMessage: 'This action is permanent and cannot be undone.',
    deleteConversationTitle: 'Delete Conversation?',
    deleteConversationMessage:
      'Are you sure you want to delete this conversation? No backsies on this one, all messages will be permanently deleted.',
    blockMessage:
      'Blocking this person will be permanent and cannot be undone. All message history will be deleted.',
    blockTitle: 'Are you sure you want to block',
    discardMessageTitle: 'Discard message?',
    discardMessageBody: 'Your message hasn’t been sent. Are you sure you want to discard?',
    discardMessageAffirmation: 'Discard',
    reportMessage:
      'Reporting this person will be permanent and cannot be undone. All message history will be deleted.',
    reportTitle: 'Are you sure you want to report',
  },
};
