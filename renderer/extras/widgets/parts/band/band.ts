/** Default style of the band that a flow widget fills, and of the box in it. */
export const band = (margin = 0, radius = 0) => ({
  listStyle: 'style1',
  bgColor: 'rgba(255,255,255,0)',
  paddingTop: margin,
  paddingBottom: margin,
  paddingLeft: margin,
  topRadius: radius,
  bottomRadius: radius,
});

export type Band = Partial<Omit<ReturnType<typeof band>, 'listStyle'>> & {
  paddingInnerTop?: number;
  paddingInnerBottom?: number;
  /** Also applies to the right, unless `paddingInnerRight` is set. */
  paddingInnerLeft?: number;
  paddingInnerRight?: number;
};
