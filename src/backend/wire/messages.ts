import { textEnum, type EnumValue } from '../../core/base/enums.ts';

// How the message service describes its messages.

export const TamsaTextFieldEnum = textEnum({ TITLE: 'title', SUBTITLE: 'subtitle', INFO: 'info', BODY: 'body' });
export type TamsaTextFieldEnum = EnumValue<typeof TamsaTextFieldEnum>;

export const TamsaImageFieldEnum = textEnum({ BODY: 'body', BACKGROUND: 'background' });
export type TamsaImageFieldEnum = EnumValue<typeof TamsaImageFieldEnum>;

/** What a text leaves to the app to fill in. */
export const TamsaPlaceholderEnum = textEnum({
  VOQ_CLUB_NAME: '{{clubName}}',
  GAMERTAG: '{{gamertag}}',
  /** The time that remains. */
  COUNTDOWN: '{{countdown}}',
});
export type TamsaPlaceholderEnum = EnumValue<typeof TamsaPlaceholderEnum>;

/** The screens that messages are written for: a popup that greets the user, or the home hub, by build. */
export const TamsaScreenEnum = textEnum({
  ANDROID_LIVE: 'androidLive',
  IOS_LIVE: 'iosLive',
  WEB_LIVE: 'webLive',
  SARVEL_LIVE: 'sarvelLive',
  WEB_HUB: 'webHub',
  SARVEL_HUB: 'sarvelHub',
});
export type TamsaScreenEnum = EnumValue<typeof TamsaScreenEnum>;
