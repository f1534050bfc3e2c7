#pragma once

// By screens, since the program's start: tells whether something has asked the server meanwhile.
inline int sentRequests = 0;
