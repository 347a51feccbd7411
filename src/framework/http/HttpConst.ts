/** The formats of a POST body. */
export enum EHPostType {
  text = 0,
  /** Form fields as key=value pairs. */
  kvalue = 1,
}
