import type { UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';

/** Where others take part in requests, in the order in which they do, whoever registers first. */
export type HookPlace = 'developmentAccess' | 'offlineRetry' | 'sessionEnd' | 'errorInspector' | 'maintenance';

/** The header that says for which store and way of shopping a request is made. */
interface UserContextHeader {
  StoreId: number | null;
  FulfillmentType?: string;
  DeliveryPostalCode?: string;
}

export interface Road {
  /** Milliseconds; without it a request waits as long as the browser does. */
  timeout?: number;
  userContext(storeId: number | undefined, context: UserContext): UserContextHeader | undefined;
  isCatering(services: Services): boolean;
  /** Servers of others are told the shopper's context too. */
  contextForOutside: boolean;
  /** A member of the query that is null goes out as that word. */
  sendsNull: boolean;
  /** Requests without a body name its type all the same. */
  typeWithoutBody: boolean;
  namesItsSource: boolean;
  /** A reply may bring a new session token. */
  renewsToken: boolean;
  hooks: readonly HookPlace[];
  /** Failures without a reply are told too. */
  tellsUnanswered: boolean;
}

/** Two ways to the server: `rest` for the screens, `httpRequest` for stores and service modules. */
export const roads = {
  rest: {
    userContext: (storeId, { intent, deliveryPostalCode }) =>
      storeId
        ? {
            StoreId: storeId,
            FulfillmentType: intent ?? undefined,
            DeliveryPostalCode: deliveryPostalCode || undefined,
          }
        : undefined,
    isCatering: ({ eComLightService }) => eComLightService.inEComLightMode,
    contextForOutside: true,
    sendsNull: false,
    typeWithoutBody: false,
    namesItsSource: true,
    renewsToken: false,
    hooks: ['developmentAccess', 'offlineRetry', 'sessionEnd', 'errorInspector', 'maintenance'],
    tellsUnanswered: true,
  },
  httpRequest: {
    timeout: 15_000,
    userContext: (storeId, { intent, deliveryPostalCode }) => ({
      StoreId: storeId ?? null,
      FulfillmentType: intent ?? undefined,
      DeliveryPostalCode: (intent === 'delivery' && deliveryPostalCode) || undefined,
    }),
    isCatering: ({ shoppingListUtils }) => shoppingListUtils.inCateringMode(),
    contextForOutside: false,
    sendsNull: true,
    typeWithoutBody: true,
    namesItsSource: false,
    renewsToken: true,
    hooks: ['errorInspector', 'maintenance'],
    tellsUnanswered: false,
  },
} satisfies Record<string, Road>;

export type RoadName = keyof typeof roads;
