import { ElMessage } from 'element-plus';
import { scoreAdminApi } from '../../api';
import { buildComprehensiveRankRequestParams } from '../../api/comprehensive-rank';
import { messageOf } from '../../lib/message-of';
import { scoreData } from './define';

/** The best fifty over all rounds, whichever round's page is designed. */
export const comprehensiveRankList = scoreData('comprehensiveRankList', async () => {
  try {
    return await scoreAdminApi.getComprehensiveRank(buildComprehensiveRankRequestParams({ page: 1, limit: 50 }));
  } catch (error) {
    ElMessage.error(messageOf(error, '综合排行榜加载失败'));
    throw error;
  }
});
