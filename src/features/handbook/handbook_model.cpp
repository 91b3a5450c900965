#include "features/handbook/handbook_model.h"

void HandbookModel::LoadGameDataFromServer(const google::protobuf::RepeatedPtrField<GameProto::Sign_data>&,
                                           const GameProto::Login_data&) {}

std::uint32_t HandbookModel::SeverBonus() {
    return 0;  // STUB
}

float HandbookModel::HandbookBonus() {
    return 0;  // STUB
}

void HandbookModel::UnlockOneHandBook(const MapObjectData&) {}  // STUB

RestraintRelationship HandbookModel::GetRestraintRelationship(int, int) {
    return {};  // STUB
}
