/** The look of a label's text. The theme defines the named styles. */
export interface TextStyle {
  size: number;
  color: number;
  bold?: boolean;
  fontFamily?: string;
  /** Width of the outline. */
  stroke?: number;
  strokeColor?: number;
  lineSpacing?: number;
}
