/** Decides for a whole run whether it belongs to the sample that is tracked. */
export class QVTelemetryRateUtility {
  private isEnabled?: boolean;

  /** The rate is the sample's share, from 0 to 1. Mandatory sections are tracked in every run. */
  constructor(
    private readonly rate: number,
    private readonly mandatorySections: Readonly<Record<string, boolean>>,
  ) {}

  isSampled(): boolean {
    this.isEnabled ??= this.rate > Math.random(); // below 1, so that a rate of 1 takes in every run
    return this.isEnabled;
  }

  isPageTracked(section: string): boolean {
    return this.mandatorySections[section] === true || this.isSampled();
  }

  isEventTracked(): boolean {
    return this.isSampled();
  }
}
