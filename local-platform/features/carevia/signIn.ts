/*
 * Exchanges an account of the platform for a member of the telehealth service, and records that a
 * member has given contact details. Both routes answer with the same session, a token and the
 * member's public fields. The other routes of the service then find the member by that token.
 */
import type { Feature } from '../../platform';
import { requireOwnId } from '../../request';
import { refuse } from '../../responses';
import { type Member, newMember } from './members';
import { describeMember, memberOfToken, nextId } from './state';

const sessionOf = (member: Member) => ({ data: { token: member.token, user: describeMember(member) } });

export const signIn: Feature = platform => {
  // `provider_id` could be anybody's, so `requireOwnId` compares it with the account of the platform's token.
  platform.post('/carevia/api/login/velmo', request => {
    const account = requireOwnId(request, 'provider_id');
    const type = request.text('type');
    if (type !== 'patient' && type !== 'doctor') throw refuse(422, 'There is no such role.');
    const { members } = platform.state.carevia;
    // The role is part of the key, so an account that signs in as patient and as doctor gets two
    // members with different tokens. Signing in again returns the existing member and the same
    // token.
    const known = members.find(member => member.account === account && member.type === type);
    if (known) return sessionOf(known);
    const { name, last_name } = request.user;
    const member = newMember(nextId(members), type, name, last_name, account);
    members.push(member);
    return sessionOf(member);
  });

  // A member created at sign-in starts unverified, and this call changes that. The phone fields
  // are read but not stored.
  platform.post('/carevia/api/quenzo/user/:id/contact', { auth: memberOfToken }, request => {
    requireOwnId(request, 'id');
    request.text('calling_code');
    request.text('phone');
    request.user.is_verified = true;
    return sessionOf(request.user);
  });
};
