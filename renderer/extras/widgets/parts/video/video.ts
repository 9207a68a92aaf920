/** How a video plays on a page. 1 means yes. */
export const videoParams = {
  /** Stored path. */
  videoUrl: '',
  /** 1 whole, 2 stretched, 3 cropped. */
  displayMode: 1,
  onSound: 1,
  playsinline: 1,
  onAutoplay: 0,
  onLoop: 0,
  /** Dark parts let the page show through. */
  onMixBlend: 0,
  /** Before it plays: 1 its first frame, 2 `posterImg`. */
  posterType: 1,
  posterImg: '',
  /** What live pages show at its end: 1 the cover, 2 the last frame, 3 nothing. */
  endMode: 1,
};
export type VideoParams = typeof videoParams & { onControls?: number };
