/** What fields for files of the material library can be told. */
export interface MediaProps {
  /** Pixels, or a CSS length. */
  width?: number | string;
  height?: number | string;
  /** The family of system materials: "source_app_common", "source_wall_video" … */
  hook?: string;
  /** Largest file, in MB; below 1, in thousands of KB. */
  fileSize?: number;
  /** Endings, where not all of the type will do. */
  fileFormat?: readonly string[];
  /** A line below the field says which files suit it. */
  showTip?: boolean;
  /** The size that looks best, such as "300px*300px". */
  tipSize?: string;
  /** In place of the whole hint, or at its end. */
  tipCustom?: string;
  tipSuffix?: string;
}
