#include "features/social/mail_model.h"

void MailModel::RequestMailList() {}  // STUB
