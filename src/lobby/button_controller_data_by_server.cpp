/*
 * Supplies the record definition that the RECORD declaration in the header needs.
 */
#include "lobby/button_controller_data_by_server.h"

DEFINE_RECORD(ButtonControllerDataByServer)
