/*
 * Defines the sign-in calendar's handler for purchase rewards from the server.
 */
#include "features/anniversary/year_attendance_model.h"

void YearAttendanceModel::ActivityRechargeSuccess(const GameProto::Server_send_purchase_reward&) {}  // STUB
