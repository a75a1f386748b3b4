import type { QuestionRun } from '@/config/questionRoutes';
import { difference } from '@/lib/profileDiff';
import { toUserRequest } from '@/lib/toUserRequest';
import { noteChange } from '@/services/onboarding/unheardAccount';
import { actions, appStore } from '@/services/session/appStore';
import { useAppSelector, type ProfileEdits, type StoreState, type UserState } from '@/store';

/*
 * What members change in their profile stands beside their record until the back end has accepted it: a reading that
 * comes in meanwhile undoes nothing that was typed, and saving undoes nothing that was read. It outlasts a restart of the
 * app, and ends with the session, or when they leave the editor without it.
 */

let last: { user: UserState; edits?: ProfileEdits; profile: UserState } | undefined;

/** The same record for the same parts, so that nothing is drawn anew for a change elsewhere. */
function withEdits({ user, util: { profileEdits: edits } }: StoreState): UserState {
  if (last?.user !== user || last.edits !== edits) {
    last = { user, edits, profile: { ...user, ...edits } };
  }
  return last.profile;
}

/** The member as the profile editor shows them. */
export const editedProfile = (): UserState => withEdits(appStore().getState());

/** The same for a component, which names what it draws: `useEditedProfile(({ topics }) => topics)`. */
export const useEditedProfile = <Part>(select: (profile: UserState) => Part): Part =>
  useAppSelector((state) => select(withEdits(state)));

/** Changes the profile in the editor. A change of the same answer in an abandoned run of questions is forgotten. */
export const editProfile = (edits: ProfileEdits): Promise<void> => actions().setProfileEdits(edits);

const sent = (user: UserState) => toUserRequest(user, { photos: user.photos, deviceToken: null });

/** Whether a save would change anything. Who only looks at a question changes nothing. */
export const hasUnsavedEdits = (state: StoreState): boolean =>
  Object.keys(difference(sent(withEdits(state)), sent(state.user))).length > 0;

/** Forgets all that was changed in the editor. */
export const discardEdits = (): Promise<void> =>
  actions().forgetEdits(appStore().getState().util.profileEdits ?? {});

/** The member's answers as a question finds them: the newest, whether it is saved or not. */
export function answersSoFar(run: QuestionRun): UserState {
  const { user, util } = appStore().getState();
  if (run === 'onboarding') return user;
  return run === 'edit' ? editedProfile() : { ...editedProfile(), ...util.moreInfo };
}

/** Keeps an answer where its question belongs. In a sign-up there is only the record, which makes the account. */
export function keepAnswer(run: QuestionRun, answer: ProfileEdits): Promise<void> {
  if (run === 'onboarding') {
    noteChange(answer);
    return actions().setUserProfile(answer);
  }
  return run === 'edit' ? editProfile(answer) : actions().setTemporaryMoreInfo(answer);
}
