import { useState } from 'react';
import { TextField } from '#/components/fields/TextField';
import { StillList } from './lists';
import { Column, type Samples } from './Phone';

const rows = Array.from({ length: 5000 }, (_, index) => ({
  id: index,
  name: `Shop ${index}`,
  street: `${index} Independence Avenue`,
  image_name: `shops-${index % 50}`,
}));

/** Typing rerenders the component that also contains the list, as in most scenes. */
function BesideField() {
  const [text, setText] = useState('');
  return (
    <>
      <Column>
        <TextField label="NOTE" value={text} onChangeText={setText} />
      </Column>
      <StillList status="ready" rows={rows} />
    </>
  );
}

export default { '5,000 rows': <BesideField /> } satisfies Samples;
