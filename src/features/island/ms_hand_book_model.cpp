#include "features/island/ms_hand_book_model.h"

void MSHandBookModel::Initialize() {}
