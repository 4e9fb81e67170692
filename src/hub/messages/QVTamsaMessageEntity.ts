import type { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import { TamsaImageFieldEnum, TamsaPlaceholderEnum, TamsaTextFieldEnum } from '../../backend/wire/messages.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { KXURLService } from '../../core/links/KXURLService.ts';
import { RedirectId } from '../../core/links/RedirectId.ts';
import { escapeMarkup } from '../../core/utils/markup.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { QVTamsaTextFieldDTO } from './QVTamsaTextFieldDTO.ts';

/** A text or a picture of a message. */
export interface MessageRenderRecord {
  readonly type: string;
  readonly name: string;
  /** The text with its placeholders, or the picture's address. */
  readonly value?: string;
  readonly attributes?: null | {
    readonly colour?: string;
    /** As in "20270131 183000", in the device's time zone. */
    readonly countdownTime?: string;
  };
}

export interface MessageRecord {
  readonly messageId: number;
  readonly priority: number;
  readonly screen: string;
  readonly trackingTag: string;
  readonly tmtLink?: string;
  /** In seconds. */
  readonly displayTime?: number;
  readonly renders?: MessageRenderRecord | readonly MessageRenderRecord[];
}

/** In milliseconds. */
const SHORTEST_DURATION = 5;

const { TITLE, SUBTITLE, INFO, BODY } = TamsaTextFieldEnum;
const { VOQ_CLUB_NAME, GAMERTAG, COUNTDOWN } = TamsaPlaceholderEnum;
const textFields: readonly string[] = [TITLE, SUBTITLE, INFO, BODY];
const imageFields: readonly string[] = Object.values(TamsaImageFieldEnum);

/** In an address out of the app, capitals count. */
function readLink(link: string | undefined): string {
  if (!link) return RedirectId.NONE;
  return KXURLService.isExternalNavigation(link) ? link : link.toLowerCase();
}

const keep = (text: string) => text;

function breakLines(text: string): string {
  return text.replace(/\r\n|\r|\n|\\n|↵/g, '<br />');
}

/** Colours also come as decimal numbers. */
function convertToHex(colour: string): string {
  return /^#[\da-f]+$/i.test(colour) ? colour : `#${ValueUtils.baseToBase(10, 16, colour)}`;
}

/** Not a number for a time that can't be read. */
function generateCountdownTimestamp(time: string): number {
  const local = time.replace(/^(\d{4})(\d\d)(\d\d).(\d\d)(\d\d)(\d\d).*$/, '$1-$2-$3T$4:$5:$6');
  return new Date(local).getTime();
}

/** A message from the maker of the game: texts with colours and countdowns, pictures, a link. */
export class QVTamsaMessageEntity extends KXObject {
  readonly id: number;
  readonly priority: number;
  readonly screen: string;
  readonly trackingTag: string;
  /** A `RedirectId`, another link into the app or a web address; empty for none. */
  readonly goToLink: string;
  /** How long the user has to look at it, in milliseconds. */
  readonly duration: number;
  /** By their names. */
  readonly textFields = new KXHashTable<QVTamsaTextFieldDTO>();
  /** When the time of a text's countdown is up, in milliseconds since the epoch, by the names of the texts. */
  readonly countdowns = new KXHashTable<number>();
  /** Their addresses by their names. */
  readonly images = new KXHashTable<string>();

  constructor(record: MessageRecord, persona: QVPersonaEntity) {
    super();
    this.id = record.messageId;
    this.priority = record.priority;
    this.screen = record.screen;
    this.trackingTag = record.trackingTag;
    this.goToLink = readLink(record.tmtLink);
    this.duration = (record.displayTime ?? 0) * MS_PER_SECOND || SHORTEST_DURATION;
    for (const render of ValueUtils.valToArray(record.renders)) {
      if (render.type === 'TEXT') this.addText(render, persona);
      if (render.type === 'IMAGE') this.addImage(render);
    }
  }

  /** Whether it has neither words nor pictures that the app knows. */
  get isEmpty(): boolean {
    return this.textFields.length + this.images.length === 0;
  }

  get title(): string {
    return this.getText(TITLE);
  }

  /** Text in which "<br />" stands for a line break. */
  get subtitle(): string {
    return this.getText(SUBTITLE);
  }

  /** Text in which "<br />" stands for a line break. */
  get info(): string {
    return this.getText(INFO);
  }

  /** Markup from outside: whoever shows it must not let anything in it run. */
  get body(): string {
    return this.getText(BODY);
  }

  get titleColor(): string {
    return this.getColour(TITLE);
  }

  get subtitleColor(): string {
    return this.getColour(SUBTITLE);
  }

  get infoColor(): string {
    return this.getColour(INFO);
  }

  get bodyColor(): string {
    return this.getColour(BODY);
  }

  /** -1 without a countdown, as for the other texts. */
  get titleCountdown(): number {
    return this.getCountdown(TITLE);
  }

  get subtitleCountdown(): number {
    return this.getCountdown(SUBTITLE);
  }

  get infoCountdown(): number {
    return this.getCountdown(INFO);
  }

  get bodyCountdown(): number {
    return this.getCountdown(BODY);
  }

  get hasCountdowns(): boolean {
    return this.countdowns.length > 0;
  }

  get bodyImagePath(): string {
    return this.images.get(TamsaImageFieldEnum.BODY) ?? '';
  }

  get backgroundImagePath(): string {
    return this.images.get(TamsaImageFieldEnum.BACKGROUND) ?? '';
  }

  private addText({ name, value, attributes }: MessageRenderRecord, persona: QVPersonaEntity): void {
    if (!value) return;
    const { colour, countdownTime } = attributes ?? {};
    if (countdownTime && value.includes(COUNTDOWN)) {
      this.countdowns.set(name, generateCountdownTimestamp(countdownTime));
    }
    if (!textFields.includes(name)) return;
    const text = this.replacePersonaKeys(value, persona, name === BODY ? escapeMarkup : keep);
    const lines = name === TITLE ? text : breakLines(text);
    this.textFields.set(name, new QVTamsaTextFieldDTO(lines, colour ? convertToHex(colour) : ''));
  }

  private addImage({ name, value }: MessageRenderRecord): void {
    if (value && imageFields.includes(name)) this.images.set(name, value);
  }

  private replacePersonaKeys(text: string, persona: QVPersonaEntity, write: (name: string) => string): string {
    return text
      .replaceAll(VOQ_CLUB_NAME, () => write(persona.getCurrentClub()?.name ?? ''))
      .replaceAll(GAMERTAG, () => write(persona.name));
  }

  private getText(name: TamsaTextFieldEnum): string {
    return this.textFields.get(name)?.text ?? '';
  }

  private getColour(name: TamsaTextFieldEnum): string {
    return this.textFields.get(name)?.colour ?? '';
  }

  private getCountdown(name: TamsaTextFieldEnum): number {
    return this.countdowns.get(name) || -1;
  }
}
