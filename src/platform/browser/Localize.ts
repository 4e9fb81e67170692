/** Answers the text of a key in the app's language. The container's own texts live with the app's. */
export type Localize = (key: string, args?: string[]) => string;
