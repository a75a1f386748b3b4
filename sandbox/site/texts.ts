/*
 * Holds the wording of the static pages and of the 404 page, as plain text with a small notation
 * for headings. `pageAt` in index.ts looks a page up by the path after "/site/", so each key is
 * also an address: "faq" is served at /site/faq/. If the whole path is no key, its first segment
 * is tried: "faq/old" shows the FAQ, but "health/old" leads to the 404 page, because there is no
 * key "health". `textBody` then converts the text to HTML.
 */
import { withoutPrototype } from '../world/withoutPrototype';

/**
 * The text is escaped, so tags in it would show up as typed. Parts are separated by a blank line;
 * a single line break within a paragraph is just a space in the browser. A heading needs a blank
 * line after it, since `textBody` keeps only its first line: in "# Your account" directly followed
 * by a sentence, the sentence would be lost. An anchor consists of letters, digits and underscores
 * and is followed by a space. With a hyphen, as in "# [send-feedback] How?", the brackets would
 * become part of the visible heading.
 */
export interface TextPage {
  /**
   * Used for the browser's title, the link preview and the h1 above the text, so the text
   * shouldn't repeat it. The home page also labels its links with the titles of some pages.
   */
  title: string;
  /** Paragraphs that start with "# " are headings. "[name]" after it is the heading's anchor. */
  text: string;
}

/**
 * Kept out of `pages`, as an entry there would have an address of its own and be served with
 * status 200. The route in index.ts shows it with status 404 when `pageAt` finds nothing, which
 * includes font files with an unlisted weight.
 */
export const notFound: TextPage = {
  title: 'There is nothing here',
  text: 'The page may have moved. Please go back and try another way.',
};

/** Static pages by path. */
export const pages: Record<string, TextPage> = withoutPrototype({
  'terms-of-use': {
    title: 'Terms of Use',
    text: `This community is for people who live with breast cancer, and for those who stand beside them. By using it you agree to these terms.

# Your account

You need to be 18 or older. Keep your password to yourself, and tell us if somebody else may have it. One person, one account.

# What you write

Your posts, comments and messages stay yours. You allow us to show them to the members they are meant for. You can change or delete them at any time.

# What is not allowed

Selling, advertising, harassment, posing as somebody else, and passing on what others wrote here. We may remove such content and close the accounts behind it.

# No medical advice

Members share what they went through, not what you should do. Please talk to your care team before you change anything about your treatment. In an emergency call your local emergency number.

# Leaving

You can delete your account in the settings. Your profile is removed at once.`,
  },
  'privacy-policy': {
    title: 'Privacy Notice',
    text: `What you tell this community is personal. This notice says what happens to it.

# What we keep

What you enter when you sign up and in your profile, what you write, and how the app is used. Your password is kept in a form that nobody can read.

# Who sees it

Members see your username, your pictures and the answers you gave for your profile. They never see your full name, your email address or your phone number. Your town shows only if you allow it.

# What we use it for

To show you people and posts that fit, to keep the community safe, and to find out what helps. You decide in the settings which messages you get.

# Your rights

You can ask for a copy of your data, correct it, or delete your account with everything in it.`,
  },
  'consumer-health-data-privacy-policy': {
    title: 'Consumer Health Data Privacy Notice',
    text: `Some of what you share here is about your health: your diagnosis, treatments, medications and symptoms.

# Why we ask

So that you can find others in a similar place. Every question about your health can be left out.

# What we don’t do

We don’t sell health data, and we don’t give it to employers or insurers.

# Your choices

You can change or clear each answer in your profile, and withdraw your consent by deleting your account.`,
  },
  'privacy-choices': {
    title: 'Your Privacy Choices',
    text: `Advertising partners may no longer get anything about your visits. You don’t need to do anything else.

# Changed your mind?

You can allow it again in the settings of the app, under “Privacy Settings”.`,
  },
  'advertising-policy': {
    title: 'Ad & Sponsorship Policy',
    text: `Advertising pays for this community, so that it stays free for its members.

# Always marked

Advertisements and sponsored articles are marked as such. Sponsors have no say in what members or our editors write.

# Never from your conversations

What you write in groups and messages is not used to choose advertisements.`,
  },
  'about-us': {
    title: 'About Us',
    text: `We are a small team of people who have had breast cancer, cared for somebody who had it, or both.

# Why this exists

Because at three in the morning the people who understand are awake, too. They just need a place to meet.

# Who looks after it

Community managers and guides read along every day. You know them by the badge beside their name. Write to them when something feels wrong.`,
  },
  faq: {
    title: 'FAQ',
    text: `# Who can see what I write?

Members of the community. A post in a group can be read by everybody who is signed in, a message only by the person you write to.

# How do matches work?

Once a day we introduce you to a member with whom you have something in common. Say hello if you like. You can pause this in the settings.

# Somebody makes me uncomfortable. What can I do?

Open the menu beside their name to hide their posts, block them or report them. They aren’t told who reported them.

# I forgot my password.

Choose “Forgot Password?” where you sign in. We will send you a link.

# [feedback] How can I send feedback?

Write to us from the settings of the app. A person reads it, usually within a day.`,
  },
  contact: {
    title: 'Tell us what you think',
    text: `Write to feedback@example.com. A person reads it, usually within a day.

We like to hear what helped as much as what didn’t.`,
  },
  'report-a-bug': {
    title: 'Report a bug',
    text: `Something doesn’t work? Write to feedback@example.com and tell us what you did just before.

A picture of the screen helps. Please leave out what others wrote.`,
  },
  social: {
    title: 'Find us elsewhere',
    text: 'Our pages on other networks are public. What you follow there can be seen by your friends.',
  },
  'health/app-community-guidelines': {
    title: 'Community Guidelines',
    text: `This is a place for people on good days and on very bad ones. These few rules keep it kind.

# Be gentle

You may disagree with what somebody does. You don’t need to tell them so while they are frightened.

# Speak for yourself

Share what you went through. Leave advice about treatment to the people who know the whole picture.

# Keep it here

What others write stays in the community: no screenshots, no retelling with names.

# Nothing to sell

No advertising, no fundraising, no miracle cures.

# Tell us

If you worry about somebody, or about something you read, report it. We look at every report.`,
  },
});
