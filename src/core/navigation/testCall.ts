const personOf = (id: string, name: string, avatar?: number) => ({ _id: id, id, name, avatar, subtitle: '' });

/** The people of a test call, which shows a patient whether camera and microphone work. @vocabulary */
export const DummyPatientAvatar = personOf('PATIENT_DUMMY_ID', 'Test Patient');
export const DummyDoctorAvatar = personOf('DOCTOR_DUMMY_ID', 'Your Doctor', require('@/assets/testCall.png'));
