const createHospital = (name: string, address: string, city: string) => ({ name, address, city });

export const hospitals = [
  createHospital('Banahaw Medical Center', '215 Banawe Street', 'Quezon City'),
  createHospital('Sampaguita General Hospital', '88 Commonwealth Avenue', 'Quezon City'),
  createHospital('Katipunan Doctors Hospital', '340 Katipunan Avenue', 'Quezon City'),
  createHospital('Narra Medical Center', '17 Kalayaan Avenue', 'City Of Makati'),
  createHospital('Poblacion Specialists Hospital', '402 J. P. Rizal Street', 'City Of Makati'),
  createHospital('Bagumbayan Hospital', '960 Taft Avenue', 'City Of Manila'),
  createHospital('Santa Clara de Sampaloc Hospital', '1220 España Boulevard', 'City Of Manila'),
  createHospital('Ilog Medical City', '55 Shaw Boulevard', 'City Of Pasig'),
  createHospital('Molave Medical Center', '9 McKinley Road', 'City Of Taguig'),
  createHospital('Acacia Hills Hospital', '301 Boni Avenue', 'City Of Mandaluyong'),
  createHospital('Talisay Bay Hospital', '74 Dr. A. Santos Avenue', 'City Of Parañaque'),
  createHospital('Sugbo Mercy Hospital', '130 Gorordo Avenue', 'City Of Cebu'),
  createHospital('Mabolo Medical Plaza', '26 M. J. Cuenco Avenue', 'City Of Cebu'),
  createHospital('Waling-Waling Medical Center', '48 J. P. Laurel Avenue', 'City Of Davao'),
  createHospital('Pine Ridge Hospital', '12 Leonard Wood Road', 'City Of Baguio'),
  createHospital('Jaro Riverside Hospital', '63 Luna Street', 'City Of Iloilo'),
] as const;
