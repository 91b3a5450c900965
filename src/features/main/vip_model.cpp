/*
 * Gives two static functions of the VIP model empty bodies.
 */
#include "features/main/vip_model.h"

void VIPModel::RegistrationEvent() {}   // STUB
void VIPModel::InitDataFromServer() {}  // STUB
