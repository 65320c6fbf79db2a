import { useEffect, useEffectEvent, useState } from 'react';
import type { Reservation } from '../../../../shared/records/store';
import { type Services, useServices } from '../../../../shell/services';
import { CheckoutService } from '../../core/checkoutService';
import { texts } from './texts';

/** Milliseconds. */
const SECOND = 1000;

/** Counts down how long the time is held for the shopper. When it has run out he chooses another. */
export function useExpiry() {
  const services = useServices();
  const { cartService, get, reservationService, shoppingSelectorService } = services;
  const { reservation } = reservationService;
  const [, setNow] = useState(0);
  /** It ran out, and was given back: why the shopper is asked for another. */
  const [expiredReservation, setGone] = useState<Reservation>();
  const left = reservation ? reservationService.secondsLeft(reservation) : -1;
  // A placed order that is being changed keeps its time.
  const isExpired = !reservation || (left < 0 && !cartService.getCartOrder());

  const chooseTime = () => void shoppingSelectorService.open('timeslot').catch(() => {});

  const tick = useEffectEvent(() => {
    setNow(Date.now());
    const { reservation: held } = reservationService;
    const isOver = held && reservationService.secondsLeft(held) < 0 && !cartService.getCartOrder();
    if (!isOver || held === expiredReservation || get(CheckoutService).isPlacingOrder) return;
    setGone(held);
    void releaseReservation();
  });

  async function releaseReservation() {
    // Another device may have chosen another one since.
    const held = await reservationService.fetch({ cart_id: cartService.getCartId() }).catch(() => null);
    if (held && reservationService.secondsLeft(held) >= 0) return;
    await reservationService.deleteReservation();
    setTimeout(chooseTime, SECOND);
  }
  const start = useEffectEvent(() => {
    if (!reservation) chooseTime();
  });
  useEffect(() => {
    start();
    const timer = setInterval(() => tick(), SECOND);
    return () => clearInterval(timer);
  }, []);

  return { isExpired, expiryLabel: reservation ? getExpiryLabel(services, left) : expiredReservation ? texts.timeslotExpired : '' };
}

function getExpiryLabel({ lang }: Services, left: number) {
  if (left <= 0) return texts.timeslotExpired;
  if (left === Number.POSITIVE_INFINITY) return '';
  const minutes = Math.floor(left / 60);
  return minutes > 60
    ? lang.templateAsString(texts.timeslotExpiresInHours, { hours: Math.floor(minutes / 60), minutes: minutes % 60 })
    : lang.templateAsString(texts.timeslotExpiresSoon, { minutes, seconds: left % 60 });
}
