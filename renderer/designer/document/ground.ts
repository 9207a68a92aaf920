import type { DesignDocument, DesignPage, Fields, Size } from './records';

/** What lies behind widgets: a colour or gradient, a picture or a film. */
export interface Ground {
  color?: string;
  image?: string;
  /** How the picture fits, as CSS says it. */
  size?: string;
  video?: string;
  /** 1 is with sound. */
  video_muted?: number;
}

/** The ground of a page: its own, the document's (3) or another page's (5), one step and no further. Tablets have one of their own. */
export function pageGround({ page_config, page_content }: DesignDocument, page: DesignPage, { width }: Size): Ground {
  const { setting } = page;
  const other = setting.bg_type === 5 && page_content[Number(setting.bg_pageUrl)]?.setting;
  return groundOf(
    setting.bg_type === 3 ? page_config : other || setting,
    width === 1000 && 'bg_type_pad' in page_config ? '_pad' : '',
  );
}

/** What a record says about its ground. On a tablet the fields that end so count, where there are any. */
export function groundOf(record: Fields, ending: '' | '_pad' = ''): Ground {
  const field = (name: string) => (record[name + ending] ?? record[name]) as string | undefined;
  switch (Number(field('bg_type'))) {
    case 1:
      return { image: field('bg_imgUrl'), size: field('bg_imgUrl_size') };
    case 2:
      return { video: field('bg_videoUrl'), video_muted: Number(field('video_muted')) };
    default:
      return { color: field('bg_color') };
  }
}
