import { designApi } from '../../api';
import type { DesignDocument, DesignWidget } from '../document/records';

/** What lies on the activity's own navigation pages: 2 is the menu, 3 what floats. */
export async function navigationWidgets(type: '2' | '3'): Promise<DesignWidget[]> {
  const design = (await designApi.getPageDetail({ type })) as DesignDocument | null;
  return design?.page_content[0]?.content ?? [];
}
