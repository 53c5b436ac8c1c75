import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { OwnRecord } from '../consultant/OwnRecord';
import { WeekForm } from '../consultant/WeekForm';
import { getDoctorSchedule } from '../requests/consultants';
import { useMember } from '../useMember';
import { readWeek } from '../weeklySchedule';

export default function CareviaDoctorScheduleContainer() {
  const dispatch = useDispatch();
  const { id } = useMember();
  const record = useLoad(() => dispatch(getDoctorSchedule(id)), id);
  return (
    <OwnRecord title="Doctor Schedule" record={record}>
      {detail => <WeekForm userId={id} week={detail?.schedules ?? readWeek('')} />}
    </OwnRecord>
  );
}
