import { enumOf } from './enumOf';

export const GroupStateValue = enumOf(['ACTIVE', 'ARCHIVED', 'READ_ONLY']);
export type GroupStateValue = keyof typeof GroupStateValue;

/** Group states as options for a picker: `key` is the label, `value` is the state. */
export const GROUP_STATES: readonly { value: GroupStateValue; key: string }[] = [
  { value: GroupStateValue.ACTIVE, key: 'Active' },
  { value: GroupStateValue.ARCHIVED, key: 'Archived' },
  { value: GroupStateValue.READ_ONLY, key: 'Read Only' },
];

/** How recently a member was active. */
export const ActivityStatus = {
  ACTIVE: 'active',
  INACTIVE_ONE: 'inactive_one',
  INACTIVE_TWO: 'inactive_two',
} as const;
export type ActivityStatus = (typeof ActivityStatus)[keyof typeof ActivityStatus];

export const MatchRequestStatus = {
  PENDING: 'pending',
  ACCEPTED: 'accepted',
  DECLINED: 'declined',
} as const;
export type MatchRequestStatus = (typeof MatchRequestStatus)[keyof typeof MatchRequestStatus];

/** Match state between the signed-in member and another member. */
export const MatchRequestUiStatus = enumOf([
  'NO_MATCH_YET',
  'MATCHED',
  'REQUEST_DENIED',
  'REQUEST_RECEIVED',
  'REQUEST_SENT',
]);
export type MatchRequestUiStatus = keyof typeof MatchRequestUiStatus;

/** Where a reported message was written. */
export const ReportUserSource = {
  GROUP_CHAT: 'group-chat',
  ONE_TO_ONE: 'one-to-one',
} as const;
export type ReportUserSource = (typeof ReportUserSource)[keyof typeof ReportUserSource];

/** Result of reviewing a report. */
export const ReportUserAction = {
  ACCEPTABLE: 'acceptable',
  WARNED: 'warned',
  WATCHED: 'watched',
} as const;
export type ReportUserAction = (typeof ReportUserAction)[keyof typeof ReportUserAction];
