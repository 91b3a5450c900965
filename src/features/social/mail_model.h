#pragma once

/// The mail box.
class MailModel {
public:
    static void RequestMailList();
};
