#pragma once

/// The shop and the rewards of VIP levels.
class VIPModel {
public:
    static void RegistrationEvent();
    static void InitDataFromServer();
};
