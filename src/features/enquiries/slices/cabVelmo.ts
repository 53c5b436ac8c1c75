import { defineOperation, isStatusOk } from '#/core/data/operation';
import { wholeList } from '#/core/data/page';
import { noticeWithAdvice } from '#/core/data/showFailure';
import { defineSlice } from '#/core/data/slice';
import { type FoundPlace, places, positionOf } from '#/core/formats/places';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf, textOf } from '#/core/platform/read';
import type { CabPickupRequest, CabPlace } from '../records';

/** Addresses have no name, so the address itself is used. */
const placeOf = (found: FoundPlace): CabPlace => ({
  name: textOf(found.name) || textOf(found.formatted_address),
  address: textOf(found.formatted_address),
  ...positionOf(found),
});

/** The responses of the maps services have no `success`, and their 401 doesn't concern the user's session. */
const mapsOptions = {
  accept: isStatusOk,
  unauthorized: 'refuse',
} as const;

/** Finds the places at "latitude,longitude". */
export const getReverseGeocoding = defineOperation({
  ...mapsOptions,
  type: 'GET_REVERSE_GEOCODING',
  request: places.at,
  pick: (body: { results?: FoundPlace[] }) => listOf(body.results).map(placeOf),
});

export const getSuggestedLocations = defineOperation({
  ...mapsOptions,
  type: 'GET_SUGGESTED_LOCATIONS',
  request: places.byText,
  pick: (body: { candidates: FoundPlace[] }) => wholeList(body.candidates).rows.map(placeOf),
});

export const requestGrab = defineOperation({
  type: 'REQUEST_GRAB',
  request: (request: CabPickupRequest, token: Token) => api.charge(path`/api/app/cab/pickup`, token, request),
  pick: (body: { message?: string }) => ({ message: textOf(body.message) }),
  notice: noticeWithAdvice(
    'Your cab may have been ordered. Please wait a few minutes before you order another one.',
  ),
});

export const CabVelmoReducer = defineSlice()
  .follow(getReverseGeocoding, {
    loading: 'isGetReverseGeocodingLoading',
    error: 'getReverseGeocodingError',
    result: 'reverseGeocoding',
    empty: [],
  })
  .follow(getSuggestedLocations, {
    loading: 'isGetSuggestedLocationsLoading',
    error: 'getSuggestedLocationsError',
    result: 'suggestedLocations',
    empty: [],
  })
  .follow(requestGrab, {
    loading: 'isRequestGrabLoading',
    error: 'requestGrabError',
    result: 'requestGrabSuccess',
    startsEmpty: true,
  });
