/*
 * Answers the questions of QVItemEntity with constants and gives its changing methods empty
 * bodies, so code that expects an item can hold one of these without checking first. Only methods
 * are overridden: values handed to the constructor stay readable as fields.
 */
import { QVStaticItemDataDTO } from './display/QVStaticItemDataDTO.ts';
import { QVItemEntity } from './QVItemEntity.ts';

/** An item that is none: it never counts as valid, is like no other, and nothing changes it. */
export abstract class PlaceholderItem extends QVItemEntity {
  override isValid(): boolean {
    return false;
  }

  override isInjured(): boolean {
    return false;
  }

  override isSuspended(): boolean {
    return false;
  }

  override isMovable(): boolean {
    return false;
  }

  override hasQualityTiers(): boolean {
    return false;
  }

  override getAttribute(): number {
    return 0;
  }

  override getAttributes(): number[] {
    return [];
  }

  override getStats(): number[] {
    return [];
  }

  /**
   * The parameters of the base method are left out, which TypeScript allows in an override. Even a
   * comparison with itself gives false.
   */
  override compareTo(): boolean {
    return false;
  }

  override compareResourceTo(): boolean {
    return false;
  }

  override compareDream(): boolean {
    return false;
  }

  override compareType(): boolean {
    return false;
  }

  override canApplyTo(): boolean {
    return false;
  }

  override activate(): void {}

  override update(): void {}

  override clearAuction(): void {}

  override setAuctionData(): void {}

  override setStaticData(): void {}

  override setMetaData(): void {}

  override setItemPriceLimits(): void {}

  /**
   * Gives 0 even when the stackCount field holds another number.
   */
  override increaseStackCount(): number {
    return 0;
  }

  override decreaseStackCount(): number {
    return 0;
  }

  protected override _canApplyToInjury(): boolean {
    return false;
  }

  protected override _updateUntradeableState(): void {}

  /**
   * Replaces the choice by type, so a placeholder of type PLAYER gets the plain record too.
   */
  protected override _generateStaticData(): QVStaticItemDataDTO {
    return new QVStaticItemDataDTO();
  }
}
