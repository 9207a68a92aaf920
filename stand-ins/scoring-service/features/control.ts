import { asFields, asList, Refusal } from '../call';
import { pick, type Endpoints, type Service } from '../lists';

const noFault = {
  /** Milliseconds until a press is answered, after it was stored. */
  delay: 0,
  /** HTTP status in place of an answer; the press is not stored then. */
  status: 0,
};
const noVersion = { version: '', content: '', force: 0 };
const noScore = { round_id: 0, player_id: 0, judge_id: 0, total_score: 0 };

export interface Control {
  endpoints: Endpoints;
  /** What is to go wrong with the key press that has just come. */
  nextFault(): typeof noFault;
}

/** How a developer or a test makes the service misbehave, or gives it what only an event would bring. */
export function control({ store, records }: Service): Control {
  let fault = { ...noFault, count: 0 };
  let newest = noVersion;

  return {
    nextFault: () => (fault.count-- > 0 ? fault : noFault),
    endpoints: {
      'POST /__control': ({ fields }) => {
        if (fields.keyPresses) {
          const known = { ...noFault, count: 1 };
          fault = { ...known, ...pick(known, asFields(fields.keyPresses)) };
        }
        if (fields.lastVersion) newest = { ...noVersion, ...pick(noVersion, asFields(fields.lastVersion)) };
        for (const score of asList(fields.scores)) {
          const round = records.rounds.get(Number(score.round_id));
          if (!round) throw new Refusal('场次不存在');
          records.scores.put({ ...noScore, ...pick(noScore, score), id: store.newId(), acid: round.acid });
        }
      },
      /** Unless told otherwise, the newest version is the one that asks. */
      'GET /user/lastVersion': (call) => ({ ...newest, version: newest.version || call.text('version') }),
    },
  };
}
