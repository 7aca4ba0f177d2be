import {digest} from '../../../../almanac/digest.ts';
import {emitter} from '../../platform/emitter.ts';
import {currentLogin} from '../../shell/login.ts';
import {type Asked, provideLastAnswers} from '../lastAnswers.ts';
import {toQueryString} from '../toQueryString.ts';
import {answerStore} from './answerStore';

/** What people ask for is nobody's business who finds the phone. */
const nameOf = ({domainKey, params}: Asked) => digest([domainKey, toQueryString(params)]);

/** Who reads at once what has just come finds it. */
let writing: Promise<unknown> = Promise.resolve();
const inTurn = (work: () => Promise<unknown>) => (writing = writing.then(work).catch(() => {}));

/** Keeps the service's latest answers on the phone, each for the user to whom it was given and for no longer than they stay. */
export function keepAnswers() {
  provideLastAnswers({
    keep(asked, text) {
      const {userId} = asked;
      const answer = {text, at: Date.now()};
      void inTurn(async () => {
        // They may have left while it was on its way.
        if (!userId || userId === (await currentLogin.owner())) await answerStore.put(userId, nameOf(asked), answer);
      });
    },
    forget: asked => void inTurn(() => answerStore.remove(asked.userId, nameOf(asked))),
    async find(asked) {
      await writing;
      return answerStore.get(asked.userId, nameOf(asked)).catch(() => undefined);
    },
  });
  emitter.addListener('loginListener', isLogged => {
    // Whoever is next finds nothing of theirs.
    if (!isLogged) void inTurn(answerStore.clear);
  });
}
