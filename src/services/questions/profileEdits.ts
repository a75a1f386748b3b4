import type { Questionnaire } from '@/config/questionRoutes';
import { difference } from '@/lib/profileDiff';
import { toUserRequest } from '@/lib/toUserRequest';
import {
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';
import { isScreenOpen } from '@/services/navigation/goTo';
import { updateRequestedAccount } from '@/services/onboarding/requestedAccount';
import { actions, appStore } from '@/services/session/appStore';
import { useAppSelector, type ProfileEdits, type StoreState, type UserState } from '@/store';

/*
 * Edits of the profile are stored separately from the member's record until the back end has saved them. So reloading the record
 * doesn't discard edits, and saving them doesn't overwrite a newer record. Edits survive a restart of the app. They are discarded
 * at the end of the session, or when the member leaves the editor without saving.
 */

let lastResult: { user: UserState; edits?: ProfileEdits; profile: UserState } | undefined;

/** Returns the same object while record and edits stay the same, to avoid re-renders. */
function withEdits({ user, util: { profileEdits: edits } }: StoreState): UserState {
  if (lastResult?.user !== user || lastResult.edits !== edits) {
    lastResult = { user, edits, profile: { ...user, ...edits } };
  }
  return lastResult.profile;
}

/** Returns the member's profile with the unsaved edits. */
export const getEditedProfile = (): UserState => withEdits(appStore().getState());

/** Selects a part of the edited profile. The component re-renders when it changes: `useEditedProfile(({ topics }) => topics)`. */
export const useEditedProfile = <Part>(select: (profile: UserState) => Part): Part =>
  useAppSelector((state) => select(withEdits(state)));

/** Edits the profile. Replaces unsaved answers to the same questions from an abandoned questionnaire. */
export const editProfile = (edits: ProfileEdits): Promise<void> => actions().setProfileEdits(edits);

const toRequest = (user: UserState) =>
  toUserRequest(user, { photos: user.photos, deviceToken: null });

/** Whether saving would change the profile. Answers that are the same as before don't count. */
export const hasUnsavedEdits = (state: StoreState): boolean =>
  Object.keys(difference(toRequest(withEdits(state)), toRequest(state.user))).length > 0;

/** Whether the profile editor is open and has unsaved changes. They are lost if another page replaces it. */
export const isEditingProfile = (): boolean =>
  isScreenOpen('EditProfileModal') && hasUnsavedEdits(appStore().getState());

/** Discards all edits. */
export const discardEdits = (): Promise<void> =>
  actions().forgetEdits(appStore().getState().util.profileEdits ?? {});

export const ABOUT_ME_DRAFT_ID = 'profile/aboutMe';

/** Discards all edits, but saves a new "About me" as a draft, which appears when the member opens that question again. */
export async function discardEditsExceptText(): Promise<void> {
  const { aboutMe } = appStore().getState().util.profileEdits ?? {};
  void discardEdits();
  // An existing draft is newer.
  if (aboutMe && !(await getMessageFromAsyncStorage(ABOUT_ME_DRAFT_ID))) {
    saveMessageInAsyncStorage(ABOUT_ME_DRAFT_ID, { text: aboutMe });
  }
}

/** Returns the member's latest answers, whether they are saved or not. */
export function getLatestAnswers(questionnaire: Questionnaire): UserState {
  const { user, util } = appStore().getState();
  if (questionnaire === 'onboarding') return user;
  return questionnaire === 'edit'
    ? getEditedProfile()
    : { ...getEditedProfile(), ...util.moreInfo };
}

/** Whether the answer is the same as in the member's record, and replaces no unsaved one. */
export function isUnchanged(answer: ProfileEdits): boolean {
  const { user, util } = appStore().getState();
  const unsavedAnswers = { ...util.profileEdits, ...util.moreInfo };
  return (
    !Object.keys(answer).some((field) => field in unsavedAnswers) &&
    Object.keys(difference(answer, user)).length === 0
  );
}

/**
 * Stores an answer until it is saved. Before there is an account, answers are stored in the member's record. Ignores unchanged
 * answers: saving them would overwrite newer ones from another device.
 */
export function storeAnswer(questionnaire: Questionnaire, answer: ProfileEdits): Promise<void> {
  if (questionnaire === 'onboarding') {
    updateRequestedAccount(answer);
    return actions().setUserProfile(answer);
  }
  if (isUnchanged(answer)) return Promise.resolve();
  return questionnaire === 'edit' ? editProfile(answer) : actions().setTemporaryMoreInfo(answer);
}
