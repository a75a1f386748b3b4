declare const details: unique symbol;

/** The name of an event. It knows what is told with it, so that a detail that is misspelt or missing doesn't compile. */
export type EventName<Details extends object | undefined = undefined> = string & {
  readonly [details]: Details;
};
export type AnyEvent = EventName<object | undefined>;
/** What follows the name of an event: its details, or nothing. */
export type DetailsOf<Name extends AnyEvent> =
  Name extends EventName<infer Details>
    ? Details extends object
      ? [details: Details]
      : []
    : never;

export const event = <Details extends object | undefined = undefined>(name: string) =>
  name as EventName<Details>;

export type Text = string | null | undefined;
export type Flag = boolean | null | undefined;

/** Where the member came from. */
export type From = { from: Text };
export type FeedItem = {
  componentType: string;
  contentType: Text;
  feedType?: string;
  sortOrder?: string;
};
export type ArticleView = {
  url: Text;
  type: string;
  from: Text;
  title: Text;
  category: Text;
  source: Text;
};
export type AboutMember = {
  from: Text;
  'Target UserID': string;
  channel?: Text;
  blocked?: boolean;
  reason?: string;
};
export type Failure = { Type: string; ID?: string };
export type Trigger = { triggerCount: number };
export type ChatPush = { type: string; sender: Text; timestamp: string };
export type Written = {
  Forum?: Text;
  Location: string;
  postType: string;
  isGuide: boolean;
  UserRole: Text;
};
export type AdSlot = { category: string; label: string; slot: string };
