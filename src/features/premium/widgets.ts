export { PremiumMembership } from './packages/PremiumMembership';
