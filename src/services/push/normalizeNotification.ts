import type { ChatPart, PushData, PushEnvelope } from '@/platform/push';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import type { BackEndPart, PushNotification, PushSource } from './types';

/** The types of pushes from the back end. Some of them open no screen. */
const KINDREL_NOTIFICATION_TYPES = [
  'new_match',
  'new_match_notification',
  'match_request',
  'match_request_notification',
  'match_request_declined',
  'match_declined_notification',
  'mention',
  'mentions_notification',
  'inactivity_stage_2_notification',
  'deeplink_notification',
];

type OptionalText = string | null | undefined;

const isFromBackEnd = (data?: PushData): data is BackEndPart =>
  KINDREL_NOTIFICATION_TYPES.includes(data?.type ?? '');

/** On Android, each part of a push arrives as a JSON string. */
export const parsePushPart = <Part>(part: Part): Part =>
  isAndroid && typeof part === 'string' ? JSON.parse(part) : part;

const fromChat = (sendbird: ChatPart, title: OptionalText, message: OptionalText) => ({
  data: {
    sendbird,
    type: constants.NEW_MESSAGE_NOTIFICATION,
    title: title ?? null,
    message: message ?? null,
  },
});

const fromBackEnd = (kindrel: BackEndPart, title: OptionalText, message: OptionalText) => ({
  data: { kindrel, type: kindrel.type, title: title || null, message: message || null },
});

/** Converts pushes of all senders and platforms to one format. Returns a push in an unknown format unchanged. */
export function normalizeNotification(envelope?: PushEnvelope | null): PushNotification | null {
  if (!envelope) return null;
  const { _alert, _data, data, sendbird } = envelope;

  // Only iOS pushes have `_data` and `_alert`.
  if (_data?.sendbird) {
    const text = typeof _alert === 'string' ? _alert : _alert?.body;
    return fromChat(_data.sendbird, text, text);
  }
  if (isFromBackEnd(_data)) {
    const { title, message } = _data;
    const text = typeof _alert === 'string' ? null : _alert?.body;
    return fromBackEnd(_data, text || title || message, text || message);
  }
  if (data?.sendbird) {
    return fromChat(parsePushPart(data.sendbird), data.title, data.message ?? envelope.message);
  }
  if (isFromBackEnd(data)) return fromBackEnd(data, data.title || data.message, data.message);
  if (!data && sendbird) return fromChat(sendbird, envelope.title, envelope.message);
  return envelope;
}

/** Returns the sender of a push, or "" if it is unknown. */
export function getNotificationSource({ data }: PushNotification): PushSource {
  if (data?.sendbird) return 'sendbird';
  if (data?.itbl) return 'iterable';
  return data?.kindrel ? 'kindrel' : '';
}
