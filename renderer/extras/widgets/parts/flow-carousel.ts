/** Defaults for the carousel of a flow widget. */
export const carouselPlay = {
  initialSlide: 0,
  autoplay: 0,
  duration: 500,
  direction: 0,
  loop: 0,
  showPagination: 0,
  paginationType: 0,
};

/** Default look of the carousel's page marks. */
export const carouselLook = {
  paginationAlign: 'left',
  paginationColor: 'rgba(255,255,255,1)',
  paginationBgColor: 'rgba(0,0,0,0.4)',
  paginationActiveColor: 'rgba(7, 65, 241, 1)',
};
