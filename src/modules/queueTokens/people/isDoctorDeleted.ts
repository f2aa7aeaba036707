/** Whether the doctor has left. */
export const isDoctorDeleted = (doctor?: { status?: string }) => doctor?.status === 'deleted';
