/*
 * Checks the reservation once a second, renders the time left, and handles the moment it runs out.
 * The interval calls `tick`, which re-renders the component and, once the time is below zero,
 * hands `releaseReservation` to `handleExpiry`; that path ends by opening the timeslot dialog
 * unless a valid reservation turns up. The label is derived from the seconds left on each render.
 * `expiredReservation` keeps the expired text on screen after the reservation is gone and stops a
 * second release.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { Reservation } from '../../../../shared/records/store';
import { type Services, useServices } from '../../../../shell/services';
import { CheckoutService } from '../../core/checkoutService';
import { texts } from './texts';

/** In milliseconds. */
const SECOND = 1000;

/** Countdown until the reservation expires. Opens the timeslot dialog afterwards. */
export function useExpiry() {
  const services = useServices();
  const { cartService, get, reservationService, rootScope, shoppingSelectorService } = services;
  const { reservation } = reservationService;
  // The value is ignored: setting it forces the render that recomputes `secondsLeft`.
  const [, setNow] = useState(0);
  /** Set after the reservation was released because it had expired. */
  const [expiredReservation, setExpiredReservation] = useState<Reservation>();
  const secondsLeft = reservation ? reservationService.secondsLeft(reservation) : -1;
  // The reservation of an edited order doesn't expire.
  const isExpired = !reservation || (secondsLeft < 0 && !cartService.getCartOrder());

  const chooseTime = () => void shoppingSelectorService.open('timeslot').catch(() => {});

  const tick = useEffectEvent(() => {
    setNow(Date.now());
    const { reservation: current } = reservationService;
    const hasExpired = current && reservationService.secondsLeft(current) < 0 && !cartService.getCartOrder();
    // Without the identity check, the next tick would release the same reservation again while its
    // deletion is pending.
    if (!hasExpired || current === expiredReservation || get(CheckoutService).isPlacingOrder) return;
    void reservationService.handleExpiry(() => releaseReservation(current));
  });

  async function releaseReservation(expired: Reservation) {
    setExpiredReservation(expired);
    // Another device may have made a new reservation.
    const current = await reservationService.fetch({ cart_id: cartService.getCartId() }).catch(() => null);
    // A failed fetch gives null, so the expired reservation is still deleted.
    if (current && reservationService.secondsLeft(current) >= 0) return;
    await reservationService.deleteReservation();
    setTimeout(chooseTime, SECOND);
  }
  const start = useEffectEvent(() => {
    if (!reservation) chooseTime();
  });
  useEffect(() => {
    start();
    const timer = setInterval(() => tick(), SECOND);
    const removeListener = rootScope.on('reservationExpired', chooseTime);
    return () => {
      clearInterval(timer);
      removeListener();
    };
  }, []);

  return {
    isExpired,
    expiryLabel: reservation ? getExpiryLabel(services, secondsLeft) : expiredReservation ? texts.timeslotExpired : '',
  };
}

function getExpiryLabel({ lang }: Services, secondsLeft: number) {
  if (secondsLeft <= 0) return texts.timeslotExpired;
  // Infinity would give NaN for the seconds below.
  if (secondsLeft === Number.POSITIVE_INFINITY) return '';
  const minutes = Math.floor(secondsLeft / 60);
  // 3660 seconds make 61 minutes and read as 1 hour 1 minute; 3600 seconds use the second text
  // with 60 minutes 0 seconds.
  return minutes > 60
    ? lang.templateAsString(texts.timeslotExpiresInHours, { hours: Math.floor(minutes / 60), minutes: minutes % 60 })
    : lang.templateAsString(texts.timeslotExpiresSoon, { minutes, seconds: secondsLeft % 60 });
}
