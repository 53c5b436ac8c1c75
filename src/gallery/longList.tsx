import { StillList } from './lists';
import type { Samples } from './Phone';

const rows = Array.from({ length: 5000 }, (_, index) => ({
  id: index,
  name: `Shop ${index}`,
  street: `${index} Independence Avenue`,
  image_name: `shops-${index % 50}`,
}));

export default { '5,000 rows': <StillList status="ready" rows={rows} /> } satisfies Samples;
