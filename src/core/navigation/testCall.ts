const createPerson = (id: string, name: string, avatar?: number) => ({ _id: id, id, name, avatar, subtitle: '' });

/** The patient in a test call, with which patients check their camera and microphone. @vocabulary */
export const DummyPatientAvatar = createPerson('PATIENT_DUMMY_ID', 'Test Patient');
export const DummyDoctorAvatar = createPerson('DOCTOR_DUMMY_ID', 'Your Doctor', require('@/assets/testCall.png'));
