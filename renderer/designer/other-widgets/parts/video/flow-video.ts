import type { VideoSetting } from '../../../../kit/items/carousel';

/** What flow widgets that show a video begin with. */
export const flowVideo = {
  videoRatio: 1,
  videoType: 1,
  videoUrl: '',
  videoLink: '',
  videoCode: '',
  videoPoster: '',
} satisfies VideoSetting;
