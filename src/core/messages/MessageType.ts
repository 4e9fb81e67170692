import { numericEnum, type EnumValue } from '../base/enums.ts';

/** What the messages of the queue are about. */
export const MessageType = numericEnum({ STADIUM: 1 });
export type MessageType = EnumValue<typeof MessageType>;
