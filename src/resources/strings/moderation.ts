export const moderationTexts = {
  block: {
    confirm: 'Block posts from @%1$s?',
    headerTitle: 'Block @%1$s',
    navTitle: 'Block',
    subtext:
      'Blocking this member prevents them from interacting with you and your posts. This can’t be undone. Any message history will be deleted.',
    successMessage: '@%1$s has been blocked',
  },
  hide: {
    confirm: 'Hide posts from @%1$s?',
    headerTitle: 'Hide posts from  @%1$s',
    navTitle: 'Hide',
    subtext: 'You’ll no longer be able to see their posts in forums and live chats',
    successMessage: 'Posts from @%1$s have been hidden',
  },
  report: {
    navTitle: 'Report',
    hiddenPost: 'You reported this post',
    placeholder: 'Enter additional information',
    reportHeaderTitle: 'Why are you reporting this post?',
    reportHeaderSubtitle1: 'Your',
    reportHeaderSubtitle2: ' anonymous ',
    reportHeaderSubtitle3: 'submission helps keep Kindrel safe and supportive for everyone.',
    tellUsMore: 'Tell us more',
    tellUsMoreSubtitle:
      'Please provide details relating to your report. This will help us look into how we can keep your community safe.',
  },
  support: {
    header: 'Support a Kindrel member',
    offer: 'If someone you know is considering suicide or self-harm, we’re here to help.',
    action:
      'Our team will send a list of emergency services, helplines, and other mental health resources with @%1$s on your behalf. ',
    followUp:
      'We’ll also check in on @%1$s to offer additional support. Please provide any details relating to this post that might be helpful. ',
    successMessage: 'Sent. Thanks for supporting your Kindrel community',
  },
  moderation: {
    thanksTitle: 'Thanks for reaching out',
    thanksSubtitle: 'What’s happening now',
    thanksInfo:
      'Our team is reviewing your report, in the meantime, here are additional actions you can take',
  },
};
