import { randomId } from '@/platform/randomId';
import { explain } from '@/lib/failures';
import { askTwice } from '@/lib/lostAnswers';
import { chatClient, type ChatMessage, type GroupChannel } from '@/platform/chat';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { observable } from '@/platform/observable';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import {
  clearMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';
import {
  dropPhoto as dropFromDevice,
  getKeptPhoto,
  keepPhoto as keepOnDevice,
} from '@/services/drafts/keptPhotos';
import { getPhotoUri, type PickedPhoto } from '@/services/drafts/photos';
import { actions } from '@/services/session/appStore';
import { currentSession } from '@/store/session';
import { reportText } from './reports';
import type { PreviousComponents } from './sources';
import { titleIn } from './titleIn';

/** `customType` tells a picture of the suggestions from a photo. */
export type ChatPhoto = PickedPhoto & { customType?: string };
/** The service takes it once under its id. */
export type ChosenPhoto = ChatPhoto & { clientId: string };

/** Whom the member writes to, and how they came there. */
export interface Addressee {
  channel: GroupChannel;
  memberId: string;
  previousComponents: PreviousComponents;
}

export interface Writing {
  text: string;
  photo?: ChosenPhoto | null;
}

export interface OpenText {
  text: string;
  clientId: string;
}

export interface Outgoing {
  /** The composer waits for an answer. */
  isSending: boolean;
  /** Of the photo that is on its way, in percent. */
  fileProgress: number;
  /** Chosen photos that wait to be sent, also after a failure. */
  photos: readonly ChosenPhoto[];
}

const { CHAT_SCREEN_MESSAGE_SENDING, CHAT_SCREEN_PHOTO_SENDING, CHAT_SCREEN_PHOTO_SENT } =
  analyticsEvents;
const { errors } = strings;
/** In percent: smaller steps aren't worth drawing. */
const STEP = 3;

/**
 * Sends what the member writes in one conversation, whether or not they stay there. A message keeps its id through every
 * try, so that the service takes it once.
 */
export class Sender {
  private readonly held = observable<Outgoing>({
    isSending: false,
    fileProgress: 0,
    photos: [],
  });
  private readonly listeners = new Set<(message: ChatMessage) => void>();
  private readonly session = currentSession();
  /** The text whose answer is still to come, or was lost. The service may have it. */
  private open?: OpenText;
  /** Texts that the service may have, and of which nobody else knows yet: their `clientId`. */
  private readonly untold = new Set<string>();
  private lastPhoto: Promise<unknown> = Promise.resolve();

  constructor(private readonly url: string) {
    void getKeptPhoto(url).then((photo) => {
      const { isSending, photos } = this.getState();
      if (photo && !isSending && photos.length === 0 && !this.isOver)
        this.set({ photos: [photo as ChosenPhoto] });
    });
  }

  getState = this.held.get;
  subscribe = this.held.subscribe;

  /** Tells of each message that the service has taken, until the function it gives back is called. */
  onSent(listener: (message: ChatMessage) => void): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }

  private get isOver(): boolean {
    return this.session !== currentSession();
  }

  private set(change: Partial<Outgoing>): void {
    this.held.set({ ...this.getState(), ...change });
  }

  /**
   * A photo alone holds the composer until it is through. `prepare` comes before the first message to somebody; when it
   * fails or answers with false nothing is sent.
   */
  async send(
    to: Addressee,
    { text, photo }: Writing,
    customType = '',
    prepare?: () => Promise<boolean>,
  ): Promise<void> {
    await this.whileLocked(async () => {
      QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN_MESSAGE_SENDING);
      if (prepare && !(await prepare())) return;
      const photoSent = photo && this.queuePhoto(to, photo, customType);
      await (text ? this.sendText(to, text, customType) : photoSent);
    });
  }

  keepPhoto(photo: ChatPhoto): void {
    this.set({ photos: [{ clientId: randomId(), ...photo }, ...this.getState().photos] });
    this.keepNewest();
  }

  dropPhoto(photo: ChosenPhoto): void {
    this.takeOut(photo);
    this.keepNewest();
  }

  private takeOut(photo: ChosenPhoto): void {
    this.set({ photos: this.getState().photos.filter((one) => one !== photo) });
  }

  /** One waits on the device, too, as one shows in the composer. */
  private keepNewest(): void {
    const [newest] = this.getState().photos;
    if (newest) keepOnDevice(this.url, newest);
    else dropFromDevice(this.url);
  }

  /** A text that was on its way when the app was closed. */
  remember(text: OpenText): void {
    if (this.open) return;
    this.open = text;
    this.untold.add(text.clientId);
  }

  /** Recognises what still stands in the composer among the messages that the service has. */
  settle(messages: readonly ChatMessage[], written: string, to: Addressee): void {
    const { open } = this;
    for (const message of messages) this.tellOf(message, to);
    for (const photo of this.getState().photos) {
      if (messages.some(({ clientId }) => clientId === photo.clientId)) this.dropPhoto(photo);
    }
    if (!open || open.text !== written.trimEnd() || this.getState().isSending) return;
    const taken = messages.find(({ clientId }) => clientId === open.clientId);
    if (taken) this.closeText(taken);
  }

  private closeText(message: ChatMessage): void {
    this.open = undefined;
    void clearMessageFromAsyncStorage(message.channelUrl);
    for (const listener of [...this.listeners]) listener(message);
  }

  private tellOf(message: ChatMessage, to: Addressee): void {
    if (message.clientId && this.untold.delete(message.clientId)) reportText(message, to);
  }

  /** The service takes a message once under its id, however often it comes. */
  private deliver(send: () => Promise<ChatMessage>): Promise<ChatMessage> {
    return askTwice(async () => {
      if (this.isOver) throw new Error('The member has left');
      return send();
    });
  }

  private async whileLocked(work: () => Promise<unknown>): Promise<void> {
    if (this.getState().isSending || this.isOver) return;
    this.set({ isSending: true });
    try {
      await work();
    } finally {
      this.set({ isSending: false });
    }
  }

  private async sendText(to: Addressee, text: string, customType: string): Promise<void> {
    const { url } = to.channel;
    const clientId = this.open?.text === text ? this.open.clientId : randomId();
    this.open = { text, clientId };
    this.untold.add(clientId);
    saveMessageInAsyncStorage(url, { text, about: this.open });
    try {
      const message = await this.deliver(() =>
        chatClient().sendText(url, text, { clientId, customType }),
      );
      if (this.isOver) return;
      actions().setLastMessageForChannel(to.channel, message);
      this.closeText(message);
      this.tellOf(message, to);
    } catch (failure) {
      if (this.isOver) return;
      QVErrorTracker.notify(failure, { channelUrl: url });
      const again = () => {
        if (this.open?.clientId !== clientId) return; // it has turned up meanwhile
        void this.whileLocked(() => this.sendText(to, text, customType));
      };
      const title = titleIn(to.channel, errors.messageSend, errors.messageSendTo);
      QVAlerts.showAlertWithRetry(title, errors.smallSnafuTryAgain, again);
    }
  }

  /** One photo after the other. */
  private queuePhoto(to: Addressee, photo: ChosenPhoto, customType: string): Promise<void> {
    QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN_PHOTO_SENDING);
    this.takeOut(photo);
    const sent = this.lastPhoto.then(() => this.sendPhoto(to, photo, customType));
    this.lastPhoto = sent;
    return sent;
  }

  private async sendPhoto(to: Addressee, photo: ChosenPhoto, customType: string): Promise<void> {
    if (this.isOver) return;
    const { url } = to.channel;
    try {
      const { uri } = await getPhotoUri(photo).catch((cause: unknown) => {
        throw new Error(errors.imagePickerBadImageMessage, { cause });
      });
      const message = await this.deliver(() =>
        chatClient().sendPhoto(url, {
          clientId: photo.clientId,
          customType: customType || photo.customType,
          photo: typeof uri === 'string' ? { url: uri } : uri,
          onProgress: (part) => this.showProgress(part),
        }),
      );
      if (this.isOver) return;
      this.keepNewest();
      actions().setLastMessageForChannel(to.channel, message);
      for (const listener of [...this.listeners]) listener(message);
      QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN_PHOTO_SENT);
    } catch (failure) {
      if (this.isOver) return;
      QVErrorTracker.notify(failure, { channelUrl: url });
      this.keepPhoto(photo);
      const title = titleIn(to.channel, errors.imagePicker, errors.messageSendTo);
      await QVAlerts.showAlert(title, explain(failure));
    } finally {
      this.set({ fileProgress: 0 });
    }
  }

  private showProgress(part: number): void {
    const percent = Math.floor(part * 100);
    const shown = this.getState().fileProgress;
    if (percent === 100) this.set({ fileProgress: 0 });
    else if (Math.abs(percent - shown) >= STEP) this.set({ fileProgress: percent });
  }
}
