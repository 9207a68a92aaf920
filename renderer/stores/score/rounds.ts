import { scoreAdminApi } from '../../api';
import { scoreData } from './define';

export const roundList = scoreData('roundList', () => scoreAdminApi.getScoreRoundList({ page: 0, limit: 0 }));

/** How the activity is scored as a whole. */
export const scoreSetting = scoreData('setting', () => scoreAdminApi.getScoreSetting());
