export const isDoctorDeleted = (doctor?: { status?: string }) => doctor?.status === 'deleted';
