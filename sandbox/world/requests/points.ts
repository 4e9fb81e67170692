/*
 * Credits a club with points bought for money, from two sources through one request. A store
 * receipt names an order and a product and is booked once; without a receipt, the points waiting
 * in `club.unclaimedPoints` are paid out. Both ways end in `credit`, which raises the balance and
 * the weekly count of bought points together.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { PlayerHealthStatId } from '../../../src/backend/wire/playStats.ts';
import { GAME_NAME } from '../../../src/core/constants/appConstants.ts';
import { GameCurrency } from '../../../src/core/constants/GameCurrency.ts';
import { pointsProducts } from '../../../src/platform/browser/pointsProducts.ts';
import { Refusal } from '../Refusal.ts';
import type { Club } from '../state/Club.ts';
import type { World } from '../World.ts';

interface Receipt {
  readonly orderId: string;
  readonly productId: string;
}

interface Purchase {
  /** From the mobile store; without one the points were bought elsewhere and wait to be claimed. */
  readonly androidReceipt?: { readonly receipt: string };
  /** From a console maker: proves whose purchases are to be claimed. */
  readonly authToken?: string;
}

function credit(club: Club, points: number): void {
  club.balances[GameCurrency.POINTS] = (club.balances[GameCurrency.POINTS] ?? 0) + points;
  club.countPlay(PlayerHealthStatId.POINTS_PURCHASED, points);
}

function recordPurchase(club: Club, { orderId, productId }: Receipt): void {
  const product = pointsProducts.find(({ sku }) => sku === productId);
  if (!product) throw new Refusal(460, 'The store does not know this product');
  // Both checks come before any change, so a refused receipt leaves the orders and the balance as
  // they were.
  if (club.pointsOrders.has(orderId)) throw new Refusal(409, 'This purchase was recorded before');
  // Remembering the order is what makes a receipt sent twice end in the 409 instead of a second
  // credit.
  club.pointsOrders.add(orderId);
  credit(club, product.points);
}

/** Points that were paid for with money, wherever that was. */
export function points(world: World): void {
  world.inGameSession('PUT', `/qv/v4/game/${GAME_NAME}/store/transaction`, ({ club, body }) => {
    world.settings.demand('enableV4SarvelCommerce');
    const { androidReceipt, authToken } = body as Purchase;
    if (androidReceipt) {
      recordPurchase(club, JSON.parse(androidReceipt.receipt) as Receipt);
      return {};
    }
    const owner = authToken && world.consoles.getOwner(authToken);
    if (authToken && !owner) throw new Refusal(BrixErrorCode.QV_BAD_REQUEST, 'Nobody issued this code');
    if (owner && owner !== club.personaId) {
      throw new Refusal(BrixErrorCode.ACCOUNT_MISMATCH, 'The console account belongs to someone else');
    }
    // Has to be read before the reset below. A second claim in a row credits 0 points and answers
    // `false`.
    const entitlementAwarded = club.unclaimedPoints > 0;
    credit(club, club.unclaimedPoints);
    club.unclaimedPoints = 0;
    return { entitlementAwarded };
  });
}
