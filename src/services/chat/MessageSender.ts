import { randomId } from '@/platform/randomId';
import { explainFailure } from '@/lib/failures';
import { retryOnce } from '@/lib/lostResponses';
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
  deletePhotoDraft as removeFromDevice,
  getPhotoDraft,
  savePhotoDraft as saveToDevice,
} from '@/services/drafts/photoDrafts';
import { getPhotoUri, type PickedPhoto } from '@/services/drafts/photos';
import { waitForTypingPause } from '@/services/navigation/openOnPage';
import { actions } from '@/services/session/appStore';
import { currentSession } from '@/store/session';
import { trackSentText } from './trackSentText';
import type { PreviousComponents } from './sources';
import { getAlertTitle } from './getAlertTitle';

/** `customType` distinguishes suggested images from the member's photos. */
export type ChatPhoto = PickedPhoto & { customType?: string };
/** A photo with an id. The service stores it only once, even if it is sent again. */
export type PhotoWithId = ChatPhoto & { clientId: string };

/** The recipient, and the screens that led to the conversation. */
export interface Recipient {
  channel: GroupChannel;
  memberId: string;
  previousComponents: PreviousComponents;
}

export interface MessageContent {
  text: string;
  photo?: PhotoWithId | null;
}

/** A text that was sent but not confirmed yet: the service may have stored it or not. */
export interface UnconfirmedText {
  text: string;
  clientId: string;
}

export interface SenderState {
  /** While true, nothing else can be sent. */
  isSending: boolean;
  /** While true, the text in the composer can't be changed. Not set for a photo without a text, because its upload may take long. */
  isTextLocked: boolean;
  /** Upload progress of the current photo, in percent. */
  fileProgress: number;
  /** Photos in the composer, newest first. Photos that couldn't be sent return here. */
  photos: readonly PhotoWithId[];
}

const { CHAT_SCREEN_MESSAGE_SENDING, CHAT_SCREEN_PHOTO_SENDING, CHAT_SCREEN_PHOTO_SENT } =
  analyticsEvents;
const { errors } = strings;
/** Smaller changes of the upload progress don't re-render. */
const PROGRESS_STEP_PERCENT = 3;

/**
 * Sends the member's messages in one conversation, even after they have left the screen. A retry reuses the message's id, so
 * that the service doesn't store it twice.
 */
export class MessageSender {
  private readonly observableState = observable<SenderState>({
    isSending: false,
    isTextLocked: false,
    fileProgress: 0,
    photos: [],
  });
  private readonly listeners = new Set<(message: ChatMessage) => void>();
  private readonly session = currentSession();
  /** The last text that was sent, until its response arrives. If the response is lost, the service may have stored the text. */
  private unconfirmedText?: UnconfirmedText;
  /** `clientId`s of texts that the service may have stored, but that weren't passed to `trackSentText` yet. */
  private readonly untrackedIds = new Set<string>();
  private lastUpload: Promise<unknown> = Promise.resolve();

  constructor(private readonly url: string) {
    // Restores the photo that was in the composer when the app was closed.
    void getPhotoDraft(url).then((photo) => {
      const { isSending, photos } = this.getState();
      if (photo && !isSending && photos.length === 0 && !this.isSessionOver)
        this.set({ photos: [photo as PhotoWithId] });
    });
  }

  getState = this.observableState.get;
  subscribe = this.observableState.subscribe;

  /** Calls the listener for each message that the service has stored. Returns a cleanup function. */
  onSent(listener: (message: ChatMessage) => void): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }

  private get isSessionOver(): boolean {
    return this.session !== currentSession();
  }

  private set(change: Partial<SenderState>): void {
    this.observableState.set({ ...this.getState(), ...change });
  }

  /**
   * Sends a text, a photo, or both. Nothing else can be sent until the text is sent, or the photo if there is no text.
   * `customType` marks the first message to a member, which is a match request. `prepare` runs before that message: if it throws
   * or resolves with false, nothing is sent.
   */
  async send(
    to: Recipient,
    { text, photo }: MessageContent,
    customType = '',
    prepare?: () => Promise<boolean>,
  ): Promise<void> {
    // The member can't write anything else after a match request.
    const isTextLocked = Boolean(text || customType);
    await this.withSendingDisabled(async () => {
      QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN_MESSAGE_SENDING);
      if (prepare && !(await prepare())) return;
      const upload = photo && this.queuePhoto(to, photo, customType);
      await (text ? this.sendText(to, text, customType) : upload);
    }, isTextLocked);
  }

  addPhoto(photo: ChatPhoto): void {
    this.set({ photos: [{ clientId: randomId(), ...photo }, ...this.getState().photos] });
    this.saveNewestPhoto();
  }

  removePhoto(photo: PhotoWithId): void {
    this.removeFromState(photo);
    this.saveNewestPhoto();
  }

  private removeFromState(photo: PhotoWithId): void {
    this.set({ photos: this.getState().photos.filter((otherPhoto) => otherPhoto !== photo) });
  }

  /** The composer only shows the newest photo, so only that one is saved on the device. Without photos, deletes the saved one. */
  private saveNewestPhoto(): void {
    const [newest] = this.getState().photos;
    if (newest) saveToDevice(this.url, newest);
    else removeFromDevice(this.url);
  }

  /** Called with a text that was being sent when the app was closed. If the member sends it again, it keeps its id. */
  restoreText(text: UnconfirmedText): void {
    if (this.unconfirmedText) return;
    this.unconfirmedText = text;
    this.untrackedIds.add(text.clientId);
  }

  /**
   * Compares the composer with the conversation's loaded messages. Removes the text and photos that are already among them: they
   * were sent, but the responses were lost. Also tracks these texts, which normally happens after the response.
   */
  removeSent(messages: readonly ChatMessage[], composerText: string, to: Recipient): void {
    const { unconfirmedText } = this;
    for (const message of messages) this.trackOnce(message, to);
    for (const photo of this.getState().photos) {
      if (messages.some(({ clientId }) => clientId === photo.clientId)) this.removePhoto(photo);
    }
    if (
      !unconfirmedText ||
      unconfirmedText.text !== composerText.trimEnd() ||
      this.getState().isSending
    )
      return;
    const storedMessage = messages.find(({ clientId }) => clientId === unconfirmedText.clientId);
    if (storedMessage) this.handleTextSent(storedMessage);
  }

  private handleTextSent(message: ChatMessage): void {
    this.unconfirmedText = undefined;
    void clearMessageFromAsyncStorage(message.channelUrl);
    for (const listener of [...this.listeners]) listener(message);
  }

  private trackOnce(message: ChatMessage, to: Recipient): void {
    if (message.clientId && this.untrackedIds.delete(message.clientId)) trackSentText(message, to);
  }

  /** Sends a message, and again if the response was lost. The service stores messages with the same id only once. */
  private sendWithRetry(send: () => Promise<ChatMessage>): Promise<ChatMessage> {
    return retryOnce(async () => {
      if (this.isSessionOver) throw new Error('The member has left');
      return send();
    });
  }

  /** Does nothing while another message is being sent. */
  private async withSendingDisabled(
    task: () => Promise<unknown>,
    isTextLocked = true,
  ): Promise<void> {
    if (this.getState().isSending || this.isSessionOver) return;
    this.set({ isSending: true, isTextLocked });
    try {
      await task();
    } finally {
      this.set({ isSending: false, isTextLocked: false });
    }
  }

  private async sendText(to: Recipient, text: string, customType: string): Promise<void> {
    const { url } = to.channel;
    const clientId =
      this.unconfirmedText?.text === text ? this.unconfirmedText.clientId : randomId();
    this.unconfirmedText = { text, clientId };
    this.untrackedIds.add(clientId);
    saveMessageInAsyncStorage(url, { text, about: this.unconfirmedText }); // `restoreText` gets it after a restart
    try {
      const message = await this.sendWithRetry(() =>
        chatClient().sendText(url, text, { clientId, customType }),
      );
      if (this.isSessionOver) return;
      actions().setLastMessageForChannel(to.channel, message);
      this.handleTextSent(message);
      this.trackOnce(message, to);
    } catch (failure) {
      if (this.isSessionOver) return;
      QVErrorTracker.notify(failure, { channelUrl: url });
      const retry = () => {
        if (this.unconfirmedText?.clientId !== clientId) return; // `removeSent` has found out that the service has stored it
        void this.withSendingDisabled(() => this.sendText(to, text, customType));
      };
      await this.showAlert(() => {
        const title = getAlertTitle(to.channel, errors.messageSend, errors.messageSendTo);
        QVAlerts.showAlertWithRetry(title, errors.smallSnafuTryAgain, retry);
      });
    }
  }

  /** Calls `show` once the member has stopped typing and no other alert is open. */
  private async showAlert(show: () => void): Promise<void> {
    await waitForTypingPause();
    QVAlerts.whenFree(() => {
      if (!this.isSessionOver) show();
    });
  }

  /** Uploads photos one after the other. */
  private queuePhoto(to: Recipient, photo: PhotoWithId, customType: string): Promise<void> {
    QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN_PHOTO_SENDING);
    this.removeFromState(photo);
    const upload = this.lastUpload.then(() => this.sendPhoto(to, photo, customType));
    this.lastUpload = upload;
    return upload;
  }

  private async sendPhoto(to: Recipient, photo: PhotoWithId, customType: string): Promise<void> {
    if (this.isSessionOver) return;
    const { url } = to.channel;
    try {
      const { uri } = await getPhotoUri(photo).catch((cause: unknown) => {
        throw new Error(errors.imagePickerBadImageMessage, { cause });
      });
      const message = await this.sendWithRetry(() =>
        chatClient().sendPhoto(url, {
          clientId: photo.clientId,
          customType: customType || photo.customType,
          photo: typeof uri === 'string' ? { url: uri } : uri,
          onProgress: (fraction) => this.showProgress(fraction),
        }),
      );
      if (this.isSessionOver) return;
      this.saveNewestPhoto(); // replaces or deletes the sent photo, which was still saved in case the upload failed
      actions().setLastMessageForChannel(to.channel, message);
      for (const listener of [...this.listeners]) listener(message);
      QVErrorTracker.leaveBreadcrumb(CHAT_SCREEN_PHOTO_SENT);
    } catch (failure) {
      if (this.isSessionOver) return;
      QVErrorTracker.notify(failure, { channelUrl: url });
      this.addPhoto(photo);
      void this.showAlert(() => {
        const title = getAlertTitle(to.channel, errors.imagePicker, errors.messageSendTo);
        void QVAlerts.showAlert(title, explainFailure(failure));
      });
    } finally {
      this.set({ fileProgress: 0 });
    }
  }

  private showProgress(fraction: number): void {
    const percent = Math.floor(fraction * 100);
    const shownPercent = this.getState().fileProgress;
    if (percent === 100) this.set({ fileProgress: 0 }); // hides the progress bar
    else if (Math.abs(percent - shownPercent) >= PROGRESS_STEP_PERCENT)
      this.set({ fileProgress: percent });
  }
}
