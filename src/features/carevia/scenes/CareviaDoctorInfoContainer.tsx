import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import type { SceneParams } from '#/core/navigation/router';
import { InfoForm } from '../consultant/InfoForm';
import { OwnRecord } from '../consultant/OwnRecord';
import { getDoctorInfo } from '../requests/consultants';

export default function CareviaDoctorInfoContainer({ userId }: SceneParams['careviaDoctorInfo']) {
  const dispatch = useDispatch();
  const record = useLoad(() => dispatch(getDoctorInfo(userId)), userId);
  return (
    <OwnRecord title="Doctor Info" record={record}>
      {detail => <InfoForm userId={userId} detail={detail} />}
    </OwnRecord>
  );
}
