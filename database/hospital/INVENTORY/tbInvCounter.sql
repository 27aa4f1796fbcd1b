-- One row: the numbers that the next credit memo and the next adjustment slip get
CREATE TABLE tbInvCounter (
    CreditMemo int NULL,
    AdjustmentSlip int NULL
);
