import { onSessionEnd } from '@/services/session/logOut';

/** What has waited longer is asked for anew. */
const FRESH = 30_000;

/** For an answer that is asked for while the app still starts: it goes to the first who would ask the same. */
export function createAhead<Answer>() {
  let held: { request: string; answer: Promise<Answer>; time: number } | undefined;
  onSessionEnd(() => {
    held = undefined;
  });
  return {
    ask(request: object, read: () => Promise<Answer>): void {
      const answer = read();
      answer.catch(() => {}); // whoever takes it is told
      held = { request: JSON.stringify(request), answer, time: Date.now() };
    },
    take(request: object, read: () => Promise<Answer>): Promise<Answer> {
      const known = held;
      held = undefined;
      const isSame = known?.request === JSON.stringify(request);
      return known && isSame && Date.now() - known.time < FRESH ? known.answer : read();
    },
  };
}
