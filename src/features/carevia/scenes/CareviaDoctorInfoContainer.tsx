import type { SceneParams } from '#/core/router';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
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
