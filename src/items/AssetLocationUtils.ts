import { DataFileLocationUtils } from '../backend/configuration/DataFileLocationUtils.ts';

/** Where the app's pictures and data files live. */
export class AssetLocationUtils extends DataFileLocationUtils {}
