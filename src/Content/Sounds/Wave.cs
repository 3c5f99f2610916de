namespace ZarnContent;

enum Wave { Sine, Triangle, Saw, Square }
