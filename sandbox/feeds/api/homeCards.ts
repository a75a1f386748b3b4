import type { JsonObject } from '../store/state';

/** Cards from the team, shown between the posts of the home timeline. Links without a host open screens of the app. */
export const cards: JsonObject[] = [
  {
    card_type: 'announcement',
    foreign_id: 'card:awake-at-night',
    title: 'Awake again?',
    subTitle: 'You’re not the only one.',
    body: 'Somebody in Treatment days usually is. Read along, or say hello: nobody expects a good sentence at this hour.',
    button: { text: 'See who’s up', link: 'groups/treatment-days' },
  },
  {
    card_type: 'expert',
    foreign_id: 'card:before-the-appointment',
    title: 'What should I ask at the next appointment?',
    subTitle: 'Dr. Inés Calder, oncologist',
    body: 'Write down the three things that keep you awake, and ask the first one first. Take somebody along who listens with you.',
    button: { text: 'Read what others asked', link: 'groups/newly-diagnosed' },
    profileImage: '/files/cards/expert.jpg',
  },
  {
    card_type: 'announcement',
    foreign_id: 'card:notifications',
    title: 'Somebody may have answered you',
    subTitle: '',
    body: 'Replies to your posts and comments are kept for you under the bell. They wait as long as you need.',
    button: { text: 'Open notifications', link: 'groupNotifications' },
  },
  {
    card_type: 'sponsored',
    foreign_id: 'card:tea-and-nausea',
    title: 'Does ginger tea help with nausea?',
    subTitle: 'Dr. Inés Calder, oncologist',
    body: 'Often a little, and it’s rarely a bad idea. Sip it lukewarm, and ask your team first if you take blood thinners.',
    button: { text: 'See what others drink', link: 'groups/kitchen-table' },
    profileImage: '/files/cards/expert.jpg',
    sponsoredImage: { url: '/files/cards/kettle-and-kin.png', width: 88, height: 32 },
  },
];
