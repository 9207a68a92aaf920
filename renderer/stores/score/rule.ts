import { scoreAdminApi } from '../../api';
import { designedRound, scoreData } from './define';

/** The round that is designed, with the rule in force. */
export const roundDetail = scoreData('roundDetail', () => scoreAdminApi.getScoreRoundDetail({ round_id: designedRound() }));

export const rules = () => roundDetail()?.rule;
