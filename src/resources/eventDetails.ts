declare const details: unique symbol;

/** Name of an analytics event. Its type includes the event's details, so that wrong or missing details don't compile. */
export type EventName<Details extends object | undefined = undefined> = string & {
  readonly [details]: Details;
};
export type AnyEvent = EventName<object | undefined>;
/** The arguments after the event's name: its details, or none. */
export type DetailsOf<Name extends AnyEvent> =
  Name extends EventName<infer Details>
    ? Details extends object
      ? [details: Details]
      : []
    : never;

/** Declares an analytics event: `event<{ from: string }>('Search:Opened')`. */
export const event = <Details extends object | undefined = undefined>(name: string) =>
  name as EventName<Details>;

export type OptionalString = string | null | undefined;
export type OptionalBoolean = boolean | null | undefined;

/** Where the member opened the screen from. */
export type From = { from: OptionalString };
export type FeedItem = {
  componentType: string;
  contentType: OptionalString;
  feedType?: string;
  sortOrder?: string;
};
export type ArticleView = {
  url: OptionalString;
  type: string;
  from: OptionalString;
  title: OptionalString;
  category: OptionalString;
  source: OptionalString;
};
export type MemberActionDetails = {
  from: OptionalString;
  'Target UserID': string;
  channel?: OptionalString;
  blocked?: boolean;
  reason?: string;
};
export type Failure = { Type: string; ID?: string };
export type Trigger = { triggerCount: number };
export type ChatPush = { type: string; sender: OptionalString; timestamp: string };
export type PostDetails = {
  Forum?: OptionalString;
  Location: string;
  postType: string;
  isGuide: boolean;
  UserRole: OptionalString;
};
export type AdSlot = { category: string; label: string; slot: string };
