import { CountryPicker } from '#/components/CountryPicker';
import { Phone, type Samples } from './Phone';

const ignore = () => {};

const samples: Samples = {
  CountryPicker: (
    <Phone>
      <CountryPicker close selectCountry={ignore} onClose={ignore} />
    </Phone>
  ),
};

export default samples;
